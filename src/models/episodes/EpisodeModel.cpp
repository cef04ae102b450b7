#include "models/episodes/EpisodeModel.h"

#include "engine/text/Utf16.h"
#include "ui/UIService.h"

namespace Plumvine
{

std::string EpisodeModel::GetTitle() const
{
    auto const part = UIService::GetString("LIBRARY_TEXT_EPISODE_PLAY", PartNumber);
    return IsEmptyOrWhiteSpace(Title) ? part : part + " " + Title;
}

}
