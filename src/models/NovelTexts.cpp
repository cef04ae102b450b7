#include "models/NovelTexts.h"

#include "ui/UIService.h"

namespace Plumvine
{

std::string NovelTexts::WithPublisher(std::string const& nickname, std::string const& publisher)
{
    return publisher.empty() ? nickname : nickname + " / " + publisher;
}

std::string NovelTexts::EpisodeCount(int count, int freeCount)
{
    freeCount = std::min(count, freeCount);
    return freeCount > 0 ? UIService::GetString("COMMON_TEXT_EPISODE_INFORMATION", count, freeCount)
                         : UIService::GetString("COMMON_TEXT_EPISODE_INFORMATION_HAVE_NOT_FREE", count);
}

std::string NovelTexts::WithCompletion(bool isCompleted, std::string const& text)
{
    return isCompleted ? UIService::GetString("NOVEL_TEXT_EPISODE_CONCLUDE") + " " + text : text;
}

}
