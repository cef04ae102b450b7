#include "app/AppRoot.h"
#include "app/platform/DesktopSdks.h"
#include "core/LogConfiguration.h"
#include "engine/host/Application.h"
#include "engine/host/SingleInstance.h"
#include "foundation/settings/BuildConfiguration.h"

#include <fmt/format.h>

#include <cstdio>

int main(int count, char** arguments)
{
    using namespace Plumvine;

    auto const hasOption = count == 3 && arguments[1] == std::string_view("--configuration");
    if (count != 1 && !hasOption)
    {
        fmt::print(stderr, "usage: plumvine [--configuration FILE]\n\ndocs/configuration.md describes the file; scripts/run makes one.\n");
        return 2;
    }

    try
    {
        LogConfiguration::Configure();
        if (!SingleInstance::Claim())
        {
            fmt::print(stderr, "plumvine: the app is open already.\n");
            return 0;
        }
        LogConfiguration::AttachCrashLogFile();
        Application application("Plumvine");
        AppRoot::Launch(BuildConfiguration::Locate(hasOption ? arguments[2] : ""), DesktopSdks::Create());
        application.Run();
        return 0;
    }
    catch (std::exception const& error)
    {
        std::fprintf(stderr, "plumvine: %s\n", error.what());
        return 1;
    }
}
