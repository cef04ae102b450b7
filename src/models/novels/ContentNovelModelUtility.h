#pragma once

#include "core/Shared.h"
#include "models/novels/ContentNovelModel.h"

#include <string>

namespace Plumvine
{

// The texts that rows and pages show of a novel. All are empty for a missing one.
namespace ContentNovelModelUtility
{

struct ReadButtonText
{
    std::string Main;
    std::string Sub;
};

struct PostponedText
{
    bool IsStopped = false;
    std::string Text;
};

std::string GetTitleString(Shared<ContentNovelModel> const&);
std::string GetContentCategoryString(Shared<ContentNovelModel> const&);
std::string GetNicknameString(Shared<ContentNovelModel> const&);
std::string GetNicknameWithPublisherNameString(Shared<ContentNovelModel> const&);
std::string GetRatingString(Shared<ContentNovelModel> const&);
std::string GetViewCountString(Shared<ContentNovelModel> const&);
std::string GetCompletionAndEpisodeInfoString(Shared<ContentNovelModel> const&);
std::string GetLastReadEpisodePartString(Shared<ContentNovelModel> const&);
std::string GetContinueReadPartString(Shared<ContentNovelModel> const&);
ReadButtonText GetContinueReadButtonString(Shared<ContentNovelModel> const&);

bool IsPostponed(Shared<ContentNovelModel> const&);
PostponedText PostponedString(Shared<ContentNovelModel> const&);

}

}
