#include "models/novels/ContentNovelModelUtility.h"

#include "engine/format/Format.h"
#include "engine/text/TextKeys.h"
#include "models/NovelTexts.h"

#include <algorithm>

namespace Plumvine::ContentNovelModelUtility
{

namespace
{

using Novel = Shared<ContentNovelModel>;

constexpr double delayedAfterDays = 14;
constexpr double stoppedAfterDays = 28;

TimeSpan SinceUpdate(Novel const& novel)
{
    return novel ? DateTimeOffset::UtcNow() - novel->UpdatedAt : TimeSpan::Zero();
}

ReadButtonText ContinueText(Novel const& novel)
{
    return {TextKeys::Resolve("NOVEL_TEXT_READ_CONTINUE"),
        TextKeys::Resolve("LIBRARY_TEXT_TOTAL_EPISODE", std::max(novel->LastReadEpisode.Part, 1))};
}

}

std::string GetTitleString(Novel const& novel)
{
    return novel ? novel->Title : "";
}

std::string GetContentCategoryString(Novel const& novel)
{
    return novel && novel->Category > ContentCategory::None ? TextKeys::Resolve(GetLocalKey(novel->Category)) : "";
}

std::string GetNicknameString(Novel const& novel)
{
    return novel ? novel->Author.Nickname : "";
}

std::string GetNicknameWithPublisherNameString(Novel const& novel)
{
    return novel ? NovelTexts::WithPublisher(novel->Author.Nickname, novel->Author.Publisher) : "";
}

std::string GetRatingString(Novel const& novel)
{
    return novel ? TextKeys::Resolve("COMMON_TEXT_FLOAT1_NUMBER", novel->Statistic.Rating) : "";
}

std::string GetViewCountString(Novel const& novel)
{
    return novel ? TextKeys::Resolve("NOVEL_TEXT_VIEW_COUNT", Format("{0:N0}", novel->Statistic.ViewCount)) : "";
}

std::string GetCompletionAndEpisodeInfoString(Novel const& novel)
{
    if (!novel)
        return {};
    auto const text = NovelTexts::EpisodeCount(novel->EpisodeCount, novel->Setting.FreeMethod.FreeEpisodeCount);
    return NovelTexts::WithCompletion(novel->IsCompleted, text);
}

std::string GetLastReadEpisodePartString(Novel const& novel)
{
    return novel ? TextKeys::Resolve("LIBRARY_TEXT_EPISODE_PLAY", novel->LastReadEpisode.Part) : "";
}

std::string GetContinueReadPartString(Novel const& novel)
{
    if (!novel)
        return {};
    auto const text = ContinueText(novel);
    return text.Main + " " + text.Sub;
}

ReadButtonText GetContinueReadButtonString(Novel const& novel)
{
    if (!novel)
        return {};
    return novel->LastReadEpisode.Id < 1 ? ReadButtonText{TextKeys::Resolve("NOVEL_TEXT_READ_1ST")} : ContinueText(novel);
}

bool IsPostponed(Novel const& novel)
{
    return SinceUpdate(novel).TotalDays() > delayedAfterDays && !novel->IsCompleted;
}

PostponedText PostponedString(Novel const& novel)
{
    auto const pause = SinceUpdate(novel);
    if (pause.TotalDays() > stoppedAfterDays)
        return {true, TextKeys::Resolve("NOVEL_TEXT_WARN_STOPPED")};
    if (pause.TotalDays() > delayedAfterDays)
        return {false, TextKeys::Resolve("NOVEL_TEXT_WARN_DELAYED", pause.Days())};
    return {};
}

}
