/*
 * Checks small helpers that do not depend on one another, from text, numbers and lists to files,
 * permissions, vibration, logging and encryption. Plain functions are compared with fixed results.
 * Others work through process-wide services such as Platform::Get(), Log and Resources, so a test
 * has to set up the state it relies on. Timed work moves on when a test steps frames or seconds,
 * which makes the order of starting, changing the platform and stepping part of what is checked.
 */
#include "core/Crpyto.h"
#include "core/LogConfiguration.h"
#include "core/Permission.h"
#include "core/ShuffleBag.h"
#include "core/Vibration.h"
#include "core/extensions/CharacterUtility.h"
#include "core/extensions/FileUtility.h"
#include "core/extensions/GeometryExtensions.h"
#include "core/extensions/MathUtility.h"
#include "core/extensions/SetPropertyUtility.h"
#include "core/extensions/StringExtensions.h"
#include "core/extensions/TaskUtility.h"
#include "engine/base/Guards.h"
#include "engine/platform/Platform.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

namespace Corvelle
{

using testing::ElementsAre;

TEST(StringExtensions, SplitsPascalCaseIntoWords)
{
    // A run of capitals is split before its last one when that starts a word, so HTMLParser gives
    // HTML_Parser, yet ABc stays whole. Inner and leading spaces turn into underscores, a trailing
    // one is dropped, and text of nothing but spaces is left alone.
    for (auto const [text, expected] : {std::pair("PascalCase", "Pascal_Case"), {"RomanceBL", "Romance_BL"}, {"HTMLParser", "HTML_Parser"},
             {"ABc", "ABc"}, {"Item2Name", "Item_2_Name"}, {"Hello World ", "Hello_World"}, {"A-B", "A-B"}, {" Lead", "_Lead"},
             {"_Foo__Bar_", "_Foo__Bar_"}, {"camelCase", "camel_Case"}, {"  ", "  "}})
        EXPECT_EQ(ConvertPascalCaseToSnakeCase(text), expected);
    EXPECT_EQ(ConvertPascalCaseToUpperSnakeCase("FantasyMartial"), "FANTASY_MARTIAL");
    // The index counts UTF-16 units, so 1 is the second syllable. Past the end the result is 0.
    EXPECT_EQ(GetSafeChar("가나", 1), u'나');
    EXPECT_EQ(GetSafeChar("가나", 2), 0);
}

TEST(CharacterUtility, OnlyLettersHaveAWidth)
{
    // Latin letters count 1, Hangul and Chinese characters 2. Digits, brackets and Japanese kana
    // count 0.
    for (auto const [character, width] : {std::pair(U'Z', 1), {U'가', 2}, {U'ㄱ', 2}, {U'漢', 2}, {U'1', 0}, {U'[', 0}, {U'あ', 0}})
        EXPECT_EQ(CharacterUtility::GetCharacterWidth(character), width);
}

TEST(MathUtility, RoundsNegativeNumbersTheStatedWay)
{
    // This one cuts towards zero, while FloorToLong goes down: -12345 becomes -12400.
    EXPECT_FLOAT_EQ(MathUtility::TruncateDecimalPointByDigit(-1.239f, 2), -1.23f);
    EXPECT_EQ(MathUtility::FloorToLong(12345, 2), 12300);
    EXPECT_EQ(MathUtility::FloorToLong(-12345, 2), -12400);
    // An exact multiple must not lose another hundred.
    EXPECT_EQ(MathUtility::FloorToLong(-12300, 2), -12300);
    // The two corners may come in either order on each axis: X lies between 10 and 0, Y between 0
    // and 10.
    EXPECT_EQ(ClampBetween({12, -3}, {10, 0}, {0, 10}), (Vec2{10, 0}));
}

TEST(SetPropertyUtility, TellsNoChangeFromAChangeToNothing)
{
    using SetPropertyUtility::SetEquatableStruct;
    Optional<int> count;
    EXPECT_TRUE(SetEquatableStruct(count, 3));
    EXPECT_FALSE(SetEquatableStruct(count, Optional<int>(3)));
    // The outer optional is empty, so no new value was given and nothing changes. Below, it holds
    // an empty one, which is a request to clear the count.
    EXPECT_FALSE(SetEquatableStruct(count, Optional<Optional<int>>()));
    EXPECT_TRUE(SetEquatableStruct(count, Optional<Optional<int>>(std::in_place)));
    EXPECT_FALSE(count);
}

TEST(CollectionExtensions, IndexesOutsideTheListAreHarmless)
{
    std::vector list{1, 3, 5, 7};
    // Index -1 gives the fallback 9, index 4 gives 90 and the valid index gives 100, in total 199.
    EXPECT_EQ(GetSafe(list, -1, 9) + GetSafe(list, 4, 90) + GetSafe(List<int>{100}, 0), 199);
    EXPECT_EQ(GetSafe(std::map<int, int>{{1, 2}}, 0, 9), 9);
    EXPECT_EQ(GetRandomOrDefault(List<int>(), 9), 9);
    for (auto const [key, index] : {std::pair(5, 2), {4, -1}, {8, -1}})
        EXPECT_EQ(FindIndexWithBinarySearch(list, key), index);

    // Gives 1, 2, 3, 5, 7. The next two calls name index 5, one past the end, and do nothing. The
    // last one fills the gap at 1 with the final element, 7.
    BinaryInsert(list, 2);
    Swap(list, 0, 5);
    RemoveAtSwap(list, 5);
    RemoveAtSwap(list, 1);
    EXPECT_THAT(list, ElementsAre(1, 7, 3, 5));
}

TEST(ShuffleBag, EveryRoundHoldsEachElementOnceAndAllOrdersOccur)
{
    // A fixed seed makes the hundred rounds repeatable, so finding all 3 * 2 * 1 = 6 orders does
    // not depend on luck.
    Random::Seed(1);
    auto bag = ToShuffleBag(List<int>{1, 2, 3});
    std::set<std::vector<int>> drawn;
    std::set<std::vector<int>> shuffled;
    for (int round = 0; round < 100; ++round)
    {
        std::vector list{1, 2, 3};
        // Five are asked for but three come back: a take stops at the end of the round, so no
        // element appears twice.
        EXPECT_THAT(*drawn.insert(bag.Take(5)).first, testing::UnorderedElementsAreArray(list));
        shuffled.insert(Shuffle(list));
    }
    EXPECT_EQ(drawn.size(), 6);
    EXPECT_EQ(shuffled, drawn);
    EXPECT_THROW(ShuffleBag<int>({}).Next(), std::out_of_range);
}

TEST(FileUtility, CopiesRenamesAndRemovesFolders)
{
    using namespace FileUtility;
    auto const folder = GetDataPath("drafts");
    Files::WriteText(folder / "a", "new");
    Files::WriteText(folder / "sub/b", "old");

    DirectoryCopy(folder, GetDataPath("flat"), false);
    DirectoryCopy(folder, GetDataPath("deep"), true);
    // Renaming a file to its own name must not delete it.
    ChangeFileName(GetDataPath("flat/a"), GetDataPath("flat/a"));
    // The target exists and is replaced, which is why sub/b reads "new" below.
    ChangeFileName(GetDataPath("deep/a"), GetDataPath("deep/sub/b"));
    RemoveAllFiles(folder);

    EXPECT_THAT(Files::List(Paths::Data()), ElementsAre("deep/sub/b", "flat/a"));
    EXPECT_EQ(Files::ReadText(GetDataPath("deep/sub/b")), "new");
    EXPECT_THROW(DirectoryCopy(folder, GetDataPath("none"), true), FileError);
}

TEST(TaskUtility, OnAsyncSucceedsWhateverBecomesOfItsAction)
{
    Testing::LogCapture const log;
    auto const owner = Make<Object>();
    Callback<> const fail(owner.Get(), [] { throw std::runtime_error("broken"); });
    CancellationTokenSource const source;
    auto cancelled = TaskUtility::OnAsync(fail, source.Token());
    auto failed = TaskUtility::OnAsync(fail);
    // Both actions wait for a frame, so the cancellation still arrives before the first one runs.
    // That leaves one "broken" in the log, not two.
    source.Cancel();
    EXPECT_THAT(log.Lines(), ElementsAre());

    Testing::StepFrames();

    EXPECT_EQ(cancelled.Status(), TaskStatus::Succeeded);
    EXPECT_EQ(failed.Status(), TaskStatus::Succeeded);
    EXPECT_THAT(log.Lines(), ElementsAre("broken"));
}

TEST(Permission, WaitsForTheAnswerAndFallsBackToTheSettings)
{
    auto const owner = Make<Object>();
    std::string events;
    auto const note = [&](char const* event) { return Callback<>(owner.Get(), [&events, event] { events += event; }); };
    auto& platform = Platform::Get();
    platform.AppSettingsOpened.Connect(owner.Get(), note("settings "));

    EXPECT_TRUE(Permission::Request("gallery", note("held ")).IsDone());
    platform.DenyPermission("gallery");
    Testing::Await(Permission::Request("gallery", note("granted "), note("denied ")));
    // Without a callback for the refusal, a denied request opens the app settings instead.
    Testing::Await(Permission::Request("gallery", note("granted ")));

    platform.SetFocus(false);
    auto asking = Permission::Request("gallery", note("granted"));
    // The permission is still denied here, so a request that answered before the focus returned
    // would add a second "settings " to the events.
    Testing::StepSeconds(1);
    platform.GrantPermission("gallery");
    platform.SetFocus(true);
    Testing::Await(std::move(asking));

    EXPECT_EQ(events, "held denied settings granted");
}

TEST(Vibration, APatternRepeatsFromItsIndexUntilItIsReplaced)
{
    auto const owner = Make<Object>();
    std::vector<int> pulses;
    Platform::Get().Vibrated.Connect(owner.Get(), [&](int milliseconds) { pulses.push_back(milliseconds); });

    // The numbers alternate between waiting and vibrating, starting with a wait, so 200 and 300
    // are the pulses. With -1 the pattern runs once.
    Vibration::Vibrate({100, 200, 100, 300}, -1);
    Testing::StepSeconds(2);
    EXPECT_THAT(std::exchange(pulses, {}), ElementsAre(200, 300));

    // Repeats from index 2, a wait of 100 and a pulse of 300. Pulses start at 100, 400 and 800
    // milliseconds, and the next would come at 1200, after the cancellation.
    Vibration::Vibrate({100, 200, 100, 300}, 2);
    Testing::StepSeconds(1);
    Vibration::Cancel();
    Testing::StepSeconds(1);
    // Cancelling is reported as a pulse of 0.
    EXPECT_THAT(pulses, ElementsAre(200, 300, 300, 0));
}

TEST(LogConfiguration, SetsTheConsoleLevelUnlessItsFileIsBroken)
{
    // The console level is shared by the whole process, so it is put back even if the test ends
    // early.
    Finally const restore([] { Log::SetConsoleLevel(LogLevel::Info); });
    // The order matters: the first file sets Error, and the two broken ones must leave that level
    // in place, so the warning stays hidden until the last file.
    for (auto const [file, shows] : {std::pair(R"(<Log consoleLevel="Error"/>)", false), {R"(<Log consoleLevel="Info")", false},
             {R"(<Log consoleLevel="Loud"/>)", false}, {R"(<Log consoleLevel="Warning"/>)", true}})
    {
        Resources::AddText("LogConfiguration.xml", file);
        LogConfiguration::Configure();
        testing::internal::CaptureStderr();
        Log::Warning("a warning");
        EXPECT_EQ(!testing::internal::GetCapturedStderr().empty(), shows) << file;
    }
}

TEST(LogConfiguration, OnlyErrorsReachTheCrashLog)
{
    auto const lines = std::make_shared<std::vector<std::string>>();
    // The callback holds its own share of the list, so the list lives as long as the callback
    // does.
    LogConfiguration::AttachCrashLog([lines](std::string_view line) { lines->emplace_back(line); });
    LogConfiguration::AttachCrashLogFile();
    Log::Warning("a warning");
    Log::Error("an error");
    Log::Write(LogLevel::Fatal, "the end");
    // Neither the warning below the error level nor the fatal entry above it is passed on.
    EXPECT_THAT(*lines, ElementsAre("an error"));
    EXPECT_THAT(Files::ReadText(Paths::Cache() / "errors.log"), testing::MatchesRegex("[-0-9: ]+ an error\n"));
}

TEST(Crpyto, MatchesTheOpensslCommandAndRefusesBadInput)
{
    constexpr auto password = "0123456789abcdef and more";
    // A fixed text catches a changed cipher setting that a round trip would miss, since both
    // directions would still agree with each other.
    constexpr auto cipherText = "8KAWYuMLRv6F9Guiy0oO3Q==";
    EXPECT_EQ(Crpyto::Encrypt(password, "안녕"), cipherText);
    EXPECT_EQ(Crpyto::Decrypt(password, cipherText), "안녕");
    EXPECT_EQ(Crpyto::Encrypt("", "text"), "");
    // A password that is too short, text that is not base64 and a wrong password all raise the
    // same exception type.
    EXPECT_THROW(Crpyto::Encrypt("short", "text"), std::invalid_argument);
    EXPECT_THROW(Crpyto::Decrypt(password, "no base64!"), std::invalid_argument);
    EXPECT_THROW(Crpyto::Decrypt("another password", cipherText), std::invalid_argument);
}

}
