#include "foundation/settings/AppSettings.h"

#include "engine/base/Shutdown.h"
#include "engine/json/Serialize.h"
#include "engine/storage/Resources.h"

namespace Plumvine
{

namespace
{

constexpr std::string_view ResourcePath = "AppSettings.json";

AppSettings Load()
{
    try
    {
        return FromJson<AppSettings>(ParseJson(Resources::ReadText(ResourcePath)));
    }
    catch (JsonError const& error)
    {
        throw JsonError(error.what(), std::string(ResourcePath));
    }
}

struct LoadedSettings
{
    AppSettings Value = Load();
};

}

AppSettings& AppSettings::Instance()
{
    return Singleton<LoadedSettings>().Value;
}

}
