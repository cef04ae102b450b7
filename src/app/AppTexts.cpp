#include "app/AppTexts.h"

#include "engine/base/Log.h"
#include "foundation/tables/LocalizationMgr.h"
#include "ui/Korean.h"

#include <fmt/format.h>

namespace Plumvine::AppTexts
{

namespace
{

std::string Listed(std::span<FormatArgument const> arguments)
{
    std::vector<std::string> texts;
    for (auto const& argument : arguments)
        texts.push_back(argument == FormatArgument() ? "null" : argument.ToString());
    return fmt::format("{}", fmt::join(texts, ", "));
}

}

std::string GetString(LocalizationMgr const& texts, std::string_view key, std::span<FormatArgument const> arguments)
{
    auto const text = texts[key];
    if (arguments.empty())
        return std::string(text.Value);
    try
    {
        if (text.Language == eSupportedLanguages::Korean)
            return Korean::Replace(text.Value, arguments);
        return FormatWith(Culture::UnitedStates, text.Value, arguments);
    }
    catch (FormatError const&)
    {
        Log::Error("[App::GetString] Format error.(key: {}, param: {})", key, Listed(arguments));
        return fmt::format("FORMAT_ERROR({})", key);
    }
}

}
