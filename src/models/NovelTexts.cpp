#include "models/NovelTexts.h"

#include "ui/UIService.h"

namespace Plumvine
{

std::string NovelTexts::WithPublisher(std::string const& nickname, std::string const& publisher)
{
    return publisher.empty() ? nickname : nickname + " / " + publisher;
}

std::string NovelTexts::WithCompletion(bool isCompleted, std::string const& text)
{
    return isCompleted ? UIService::GetString("NOVEL_TEXT_EPISODE_CONCLUDE") + " " + text : text;
}

}
