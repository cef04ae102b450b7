#include "screens/reading/backlog/ViewerLogUtility.h"

#include "engine/text/RichText.h"
#include "ui/UIService.h"

#include <fmt/format.h>

namespace Plumvine::Screens::ViewerLogUtility
{

using namespace Episode;

namespace
{

constexpr std::string_view NAME_COLOR_CHARACTER = "#82828e";
constexpr std::string_view NAME_COLOR_NARRATION = "#4e4e56";
constexpr std::string_view MESSAGE_COLOR_CHARACTER = "#b3b3c0";
constexpr std::string_view MESSAGE_COLOR_NARRATION = "#7a7a84";

std::string Coloured(std::string_view colour, std::string_view text)
{
    return fmt::format("<color={}>{}</color>", colour, EscapeRichText(text));
}

}

std::optional<ViewerLogModel> Convert(IEpisodeScript const& script, CharacterRegistry const& characters)
{
    if (auto const* const line = std::get_if<CharacterEpisodeScript>(&script); line && !line->IsSilent())
    {
        auto const speaker = characters.FindById(line->Id);
        return ViewerLogModel{
            line->OrderId, Coloured(NAME_COLOR_CHARACTER, speaker ? speaker->Name : ""), Coloured(MESSAGE_COLOR_CHARACTER, line->Text)};
    }
    if (auto const* const line = std::get_if<NarrationEpisodeScript>(&script))
    {
        return ViewerLogModel{line->OrderId, Coloured(NAME_COLOR_NARRATION, UI::UIService::GetString("WORKSHOP_TEXT_NARRATION")),
            Coloured(MESSAGE_COLOR_NARRATION, line->Text)};
    }
    return std::nullopt;
}

std::vector<ViewerLogModel> BuildViewerLogs(IEpisodeScriptProvider const& provider, CharacterRegistry const& characters, int endPosition)
{
    std::vector<ViewerLogModel> entries;
    for (auto position = 0; position <= endPosition && position < provider.Count(); ++position)
    {
        if (auto entry = Convert(provider.Get(position), characters))
            entries.push_back(std::move(*entry));
    }
    return entries;
}

}
