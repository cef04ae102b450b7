/*
 * Reads JSON files of the sample library. Given a time, it also walks the whole tree and turns
 * distances into Unix milliseconds, so that a file's times stay recent whenever it is loaded.
 */
#include "server/seed/LibraryFile.h"

#include "engine/base/Ascii.h"
#include "engine/storage/Files.h"

namespace Plumvine::Server
{

namespace
{

// For example, "-3d" gives minus three days. Text without a number or a unit throws.
TimeSpan ParseDistance(std::string_view text)
{
    auto const count = text.ends_with('d') || text.ends_with('h') ? ParseNumber<double>(text.substr(0, text.size() - 1)) : std::nullopt;
    if (!count)
        throw JsonError("expected days or hours", std::string(text));
    return text.ends_with('d') ? TimeSpan::FromDays(*count) : TimeSpan::FromHours(*count);
}

void ResolveTimes(Json& json, DateTimeOffset now)
{
    for (auto entry = json.begin(); entry != json.end(); ++entry)
    {
        // Asked first, so an object or list under such a name is walked, not parsed. Below,
        // is_object has to come before key(), which throws for the elements of a list.
        if (entry->is_structured())
            ResolveTimes(*entry, now);
        else if (json.is_object() && entry.key().ends_with("At"))
            *entry = (now + ParseDistance(entry->get_ref<std::string const&>())).ToUnixTimeMilliseconds();
    }
}

}

Path LibraryFolder()
{
    return Paths::Project() / "server" / "library";
}

Json ReadLibraryFile(Path const& name)
{
    return ParseJson(Files::ReadText(LibraryFolder() / name));
}

Json ReadLibraryFile(Path const& name, DateTimeOffset now)
{
    auto json = ReadLibraryFile(name);
    ResolveTimes(json, now);
    return json;
}

}
