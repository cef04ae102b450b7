#include "models/episodes/EpisodeModel.h"

#include "engine/text/TextKeys.h"
#include "engine/text/Utf16.h"

namespace Plumvine
{

std::string EpisodeModel::GetTitle() const
{
    auto const part = TextKeys::Resolve("LIBRARY_TEXT_EPISODE_PLAY", PartNumber);
    return IsEmptyOrWhiteSpace(Title) ? part : part + " " + Title;
}

}
