/*
 * Turns script entries into coloured log lines. BuildViewerLogs walks the script from its start
 * and leaves the choice to Convert, which returns nothing for an entry that is not to be logged.
 */
#include "screens/reading/backlog/ViewerLogUtility.h"

#include "engine/text/RichText.h"
#include "screens/common/Coloured.h"
#include "ui/UIService.h"

namespace Plumvine::Screens::ViewerLogUtility
{

using namespace Episode;

namespace
{

constexpr std::string_view NAME_COLOR_CHARACTER = "muted";
constexpr std::string_view NAME_COLOR_NARRATION = "line";
constexpr std::string_view MESSAGE_COLOR_CHARACTER = "soft";
constexpr std::string_view MESSAGE_COLOR_NARRATION = "log-narration";

std::string Entry(std::string_view colour, std::string_view text)
{
    // Escaping comes before colouring; the other way round, the tags of the colour would be
    // escaped too and show as text.
    return Coloured(EscapeRichText(text), colour);
}

}

std::optional<ViewerLogModel> Convert(IEpisodeScript const& script, ICharacterRegistry const& characters)
{
    // A silent character line fails here and then the narration test as well, so it ends as
    // nullopt.
    if (auto const* const line = std::get_if<CharacterEpisodeScript>(&script); line && !line->IsSilent())
    {
        // For an unknown speaker the name stays empty, but the message is still logged.
        auto const speaker = characters.FindById(line->Id);
        return ViewerLogModel{
            line->OrderId, Entry(NAME_COLOR_CHARACTER, speaker ? speaker->Name : ""), Entry(MESSAGE_COLOR_CHARACTER, line->Text)};
    }
    if (auto const* const line = std::get_if<NarrationEpisodeScript>(&script))
    {
        return ViewerLogModel{line->OrderId, Entry(NAME_COLOR_NARRATION, UI::UIService::GetString("WORKSHOP_TEXT_NARRATION")),
            Entry(MESSAGE_COLOR_NARRATION, line->Text)};
    }
    return std::nullopt;
}

std::vector<ViewerLogModel> BuildViewerLogs(IEpisodeScriptProvider const& provider, ICharacterRegistry const& characters, int endPosition)
{
    std::vector<ViewerLogModel> entries;
    // An end position of 2 covers positions 0, 1 and 2, or fewer if the script is shorter; a
    // negative one gives an empty list.
    for (auto position = 0; position <= endPosition && position < provider.Count(); ++position)
    {
        if (auto entry = Convert(provider.Get(position), characters))
            entries.push_back(std::move(*entry));
    }
    return entries;
}

}
