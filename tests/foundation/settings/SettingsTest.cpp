#include "engine/base/Shutdown.h"
#include "engine/json/Serialize.h"
#include "engine/storage/Resources.h"
#include "engine/text/Pattern.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/settings/PlayerPrefsKey.h"
#include "foundation/settings/WorkshopLimits.h"

#include <gmock/gmock.h>

using namespace Plumvine;

TEST(AppSettings, EveryEntryOfTheBuiltInFileIsRead)
{
    auto const loaded = ToJson(AppSettings::Instance());
    auto const file = ParseJson(Resources::ReadText("AppSettings.json"));
    for (auto const& [name, value] : file.items())
        EXPECT_EQ(loaded.value(name, Json()), value) << name;
    EXPECT_EQ(AppSettings::IllustrationSettings().Width, 1160) << "the stage scales pictures for this width";
}

TEST(AppSettings, ABrokenFileIsNamedAndAShortOneKeepsTheDefaults)
{
    Resources::AddText("AppSettings.json", R"({"zoomInSettings":{"position":[1,2]}})");
    EXPECT_THAT(
        AppSettings::Instance, testing::ThrowsMessage<JsonError>(testing::StartsWith("AppSettings.json: zoomInSettings.position:")));

    Resources::AddText("AppSettings.json", R"({"nicknameMaxLength":5})");
    EXPECT_EQ(AppSettings::NicknameMaxBytes(), 10);
    EXPECT_EQ(AppSettings::PasswordMinLength(), 8);
}

TEST(PlayerPrefsKey, ValuesOutlastTheRun)
{
    using namespace Const::PlayerPrefsKey;
    EXPECT_EQ(std::tuple(EpisodePlayType(), ServerIndex(), StorageSpaceRate()), std::tuple(false, 0, 1.f));
    SetEpisodePlayType(true);
    SetServerIndex(2);
    SetStorageSpaceRate(0.25f);
    Shutdown();
    EXPECT_EQ(std::tuple(EpisodePlayType(), ServerIndex(), StorageSpaceRate()), std::tuple(true, 2, 0.25f));
}

TEST(WorkshopLimits, OnlyTheMobilePatternLetsKeyboardDotsIntoAHashtag)
{
    using namespace Const::Workshop::Novel;
    std::string const typed = "#첫 사랑_1ㅋㆍu·😀";
    EXPECT_EQ(Pattern(NOT_ALLOWED_HASHTAG_LIST_PATTERN).Replace(typed, ""), "첫사랑_1ㅋu");
    EXPECT_EQ(Pattern(NOT_ALLOWED_HASHTAG_PATTERN_MOBILE).Replace(typed, ""), "첫사랑_1ㅋㆍu·");
}
