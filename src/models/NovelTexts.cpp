#include "models/NovelTexts.h"

#include "engine/text/TextKeys.h"

namespace Plumvine
{

std::string NovelTexts::WithPublisher(std::string const& nickname, std::string const& publisher)
{
    return publisher.empty() ? nickname : nickname + " / " + publisher;
}

std::string NovelTexts::EpisodeCount(int count, int freeCount)
{
    freeCount = std::min(count, freeCount);
    return freeCount > 0 ? TextKeys::Resolve("COMMON_TEXT_EPISODE_INFORMATION", count, freeCount)
                         : TextKeys::Resolve("COMMON_TEXT_EPISODE_INFORMATION_HAVE_NOT_FREE", count);
}

std::string NovelTexts::WithCompletion(bool isCompleted, std::string const& text)
{
    return isCompleted ? TextKeys::Resolve("NOVEL_TEXT_EPISODE_CONCLUDE") + " " + text : text;
}

}
