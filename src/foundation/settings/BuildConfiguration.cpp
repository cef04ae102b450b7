#include "foundation/settings/BuildConfiguration.h"

#include "engine/http/Url.h"
#include "engine/json/Serialize.h"
#include "engine/storage/Files.h"

#include <cstdlib>

namespace Plumvine
{

namespace
{

constexpr auto variable = "PLUMVINE_CONFIGURATION";

Path PathIn(char const* environmentVariable)
{
    auto const* const value = std::getenv(environmentVariable);
    return value ? value : "";
}

// These two give an empty text when the address will do.
std::string_view ProblemOfScheme(Url const& url)
{
    return url.IsSecure() || url.IsLoopback() ? "" : "a server on another machine needs https";
}

std::string_view ProblemOfServerAddress(std::string const& address)
{
    if (address.empty())
        return "it is missing";
    auto const url = Url::Parse(address);
    if (!url)
        return "it is no http or https address";
    if (url->Path != "/" || address.ends_with('/') || address.find_first_of("?#") != std::string::npos)
        return "it must end with the host or the port";
    return ProblemOfScheme(*url);
}

}

Path BuildConfiguration::Locate(Path const& fromOption)
{
    if (!fromOption.empty())
        return fromOption;
    if (auto const named = PathIn(variable); !named.empty())
        return named;
    auto const folder = PathIn("XDG_CONFIG_HOME");
    return (folder.is_absolute() ? folder : PathIn("HOME") / ".config") / "plumvine" / "configuration.json";
}

BuildConfiguration BuildConfiguration::Read(Path const& file)
{
    try
    {
        auto const content = Files::ReadIfExists(file);
        if (!content)
        {
            throw ConfigurationError(fmt::format("There is no configuration file {}. Write one as docs/configuration.md describes, name "
                                                 "another in {}, or start the app with scripts/run.",
                file.string(), variable));
        }
        auto configuration = FromJson<BuildConfiguration>(ParseJson(AsText(*content)));
        if (auto const problem = ProblemOfServerAddress(configuration.Server.Uri); !problem.empty())
            throw JsonError(std::string(problem), "server.uri");

        // Content holds shaders and layouts, and only the connection vouches for its catalog.
        if (auto const source = Url::Parse(configuration.ContentSource); source && !ProblemOfScheme(*source).empty())
            throw JsonError(std::string(ProblemOfScheme(*source)), "contentSource");
        return configuration;
    }
    catch (JsonError const& error)
    {
        throw ConfigurationError(fmt::format("The configuration file {} cannot be used: {}", file.string(), error.what()));
    }
    catch (FileError const& error)
    {
        throw ConfigurationError(fmt::format("The configuration file cannot be read: {}", error.what()));
    }
}

void BuildConfiguration::Write(Path const& file) const
{
    Files::WriteText(file, ToIndentedText(ToJson(*this)) + "\n");
}

}
