#include "engine/text/TextKeys.h"
#include "foundation/enums/CategoryExtension.h"
#include "models/novels/ContentNovelModelUtility.h"
#include "models/wallet/SubscriptionPassModel.h"

#include <gtest/gtest.h>

namespace Plumvine
{

namespace
{

using namespace ContentNovelModelUtility;

DateTimeOffset DaysAgo(double days)
{
    return DateTimeOffset::UtcNow() - TimeSpan::FromDays(days);
}

// Each text reads as its key followed by its arguments.
void EchoTexts()
{
    TextKeys::SetResolver(
        [](std::string_view key, std::span<FormatArgument const> arguments)
        {
            std::string text(key);
            for (auto const& argument : arguments)
                text += "|" + argument.ToString();
            return text;
        });
}

TEST(ContentCategory, MapsTabsAndServerCategoriesOntoEachOther)
{
    for (auto const category : EnumValues<ContentCategory>())
        EXPECT_EQ(ToContentCategory(ToCategory(category)), category);
    EXPECT_EQ(ToCategory(ContentCategory::FantasyMartial), Category::Fantasy_Martial);
    EXPECT_EQ(ToCategory(static_cast<ContentCategory>(10)), Category::None);
    EXPECT_EQ(ToContentCategory(Category::Fantasy), ContentCategory::None);
    EXPECT_EQ(ToContentCategoryForTab(Category::Fantasy), ContentCategory::FantasyGeneral);
    EXPECT_EQ(GetLocalKey(ContentCategory::RomanceBL), "NOVEL_ENUM_CATEGORY_ROMANCE_BL");
    EXPECT_EQ(CategoryExtension::LocalKey(static_cast<Category>(9001)), "NOVEL_ENUM_CATEGORY_NONE");
}

TEST(ContentNovelModel, BadgeFollowsAgeAndWhatWasRead)
{
    struct Case
    {
        double Published, Updated;
        int ReadPart;
        ContentStateType Expected;
    } const cases[] = {
        {6.9, 1, 0, ContentStateType::NEW},
        {6.9, 1, 2, ContentStateType::UPDATED},
        {7.1, 2.9, 0, ContentStateType::UPDATED},
        {7.1, 3.1, 0, ContentStateType::NONE},
        {1, 1, 3, ContentStateType::NONE},
    };
    for (auto const& each : cases)
    {
        ContentNovelModel const novel{
            .PublishedAt = DaysAgo(each.Published),
            .UpdatedAt = DaysAgo(each.Updated),
            .Statistic = {.LastEpisodePart = 3},
            .LastReadEpisode = {.Part = each.ReadPart, .ReadAt = each.ReadPart > 0 ? DaysAgo(0) : DateTimeOffset()},
        };
        EXPECT_EQ(novel.Status(), each.Expected) << "case " << &each - cases;
    }
}

TEST(ContentNovelModelUtility, TextsFollowTheStateOfTheNovel)
{
    EchoTexts();
    Shared const fresh = ContentNovelModel{.EpisodeCount = 2, .UpdatedAt = DaysAgo(13.9), .Setting = {.FreeMethod = {5}}};
    EXPECT_EQ(GetCompletionAndEpisodeInfoString(fresh), "COMMON_TEXT_EPISODE_INFORMATION|2|2");
    EXPECT_EQ(GetContinueReadButtonString(fresh).Main, "NOVEL_TEXT_READ_1ST");
    EXPECT_EQ(GetContinueReadPartString(fresh), "NOVEL_TEXT_READ_CONTINUE LIBRARY_TEXT_TOTAL_EPISODE|1");
    EXPECT_FALSE(IsPostponed(fresh));

    auto const late = fresh.With([](auto& novel) { novel.UpdatedAt = DaysAgo(20.5); });
    EXPECT_TRUE(IsPostponed(late));
    EXPECT_EQ(PostponedString(late).Text, "NOVEL_TEXT_WARN_DELAYED|20");

    Shared const finished
        = ContentNovelModel{.EpisodeCount = 9, .UpdatedAt = DaysAgo(29), .IsCompleted = true, .LastReadEpisode = {7, "", 4}};
    EXPECT_EQ(GetCompletionAndEpisodeInfoString(finished), "NOVEL_TEXT_EPISODE_CONCLUDE COMMON_TEXT_EPISODE_INFORMATION_HAVE_NOT_FREE|9");
    EXPECT_EQ(GetContinueReadButtonString(finished).Sub, "LIBRARY_TEXT_TOTAL_EPISODE|4");
    EXPECT_FALSE(IsPostponed(finished));
    EXPECT_TRUE(PostponedString(finished).IsStopped);

    EXPECT_EQ(GetCompletionAndEpisodeInfoString(nullptr) + GetContinueReadPartString(nullptr) + PostponedString(nullptr).Text, "");
    EXPECT_FALSE(IsPostponed(nullptr));
}

TEST(SubscriptionPassModel, PeriodIsToldInItsLargestUnit)
{
    EchoTexts();
    std::pair<double, std::string> const cases[] = {{2.9 * 86400, "DAY|2"}, {86000, "HOUR|23"}, {150, "MINUTE|2"}, {-1, "NONE"}};
    for (auto const& [seconds, ending] : cases)
    {
        SubscriptionPassModel const pass{SubscriptionPassType::AdFree, DateTimeOffset::UtcNow() + TimeSpan::FromSeconds(seconds)};
        EXPECT_EQ(SubscriptionPassModelUtility::GetPeriodText(pass), "COMMON_TEXT_ADFREE_PASS_PERIOD_" + ending);
    }
}

}

}
