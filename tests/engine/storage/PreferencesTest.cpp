/*
 * Checks that preferences outlast a Shutdown, which plays the end of a run here, and that a file
 * with unusable contents costs one log line and the old values, but not the ability to save again.
 */
#include "engine/storage/Preferences.h"

#include "engine/base/Shutdown.h"
#include "engine/storage/Files.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

namespace Trellis::Testing
{

TEST(Preferences, KeepValuesAndTheirTypesAcrossRuns)
{
    Preferences::SetInt("count", -3);
    Preferences::SetInt("rate", 1);
    // The second write changes the type along with the value.
    Preferences::SetFloat("rate", 1);
    Preferences::SetString("name", "하루");
    Preferences::SetInt("gone", 1);
    Preferences::DeleteKey("gone");
    Shutdown();

    EXPECT_EQ(Preferences::GetInt("count"), -3);
    EXPECT_EQ(Preferences::GetFloat("rate"), 1);
    EXPECT_EQ(Preferences::GetString("name"), "하루");
    // A string read as an integer gives the fallback.
    EXPECT_EQ(Preferences::GetInt("name", 7), 7);
    EXPECT_FALSE(Preferences::HasKey("gone"));
}

TEST(Preferences, StartAfreshAfterABrokenFile)
{
    auto const file = Paths::Data() / "preferences.json";
    // The first text is cut short; the second is valid JSON, but an array.
    for (auto const* const text : {"{\"count\": 1", "[1]"})
    {
        Files::WriteText(file, text);
        LogCapture const log;
        EXPECT_EQ(Preferences::GetInt("count", 7), 7);
        EXPECT_THAT(log.Lines(), testing::ElementsAre(testing::HasSubstr("preferences.json")));

        Preferences::SetInt("count", 12345);
        Preferences::Save();
        EXPECT_THAT(Files::ReadText(file), testing::HasSubstr("12345"));
        // Makes the next round read the file anew.
        Shutdown();
    }
}

}
