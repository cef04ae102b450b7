/*
 * Builds two display strings of a workshop novel by passing its own fields to the shared
 * NovelTexts helpers.
 */
#include "models/workshop/WorkshopNovelModel.h"

#include "models/NovelTexts.h"

namespace Plumvine
{

std::string WorkshopNovelModel::GetTitleString() const
{
    return NovelTexts::WithCompletion(IsCompleted, Title);
}

std::string WorkshopNovelModel::GetNicknameWithPublisherNameString() const
{
    return NovelTexts::WithPublisher(AuthorNickname, PublisherName);
}

}
