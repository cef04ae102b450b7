/*
 * Checks against the shipped English texts when placeholders are filled in, and what the caller
 * gets when filling them fails.
 */
#include "app/AppTexts.h"

#include "foundation/tables/LocalizationMgr.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/foundation/support/ShippedData.h"

#include <gmock/gmock.h>

namespace Plumvine
{

TEST(AppTexts, FormatsOnlyWithArgumentsAndSurvivesTooFewOfThem)
{
    auto const texts = Testing::LoadShippedData(eSupportedLanguages::English).Texts;
    Trellis::Testing::LogCapture const log;
    auto const download = [&](std::vector<FormatArgument> const& arguments)
    { return AppTexts::GetString(*texts, "LOGIN_TEXT_UPDATE_DONWLOAD", arguments); };

    EXPECT_EQ(download({3, 12}), "Downloading new stories (3/12)");
    // An empty argument list skips formatting, so the placeholders stay visible and nothing is
    // logged.
    EXPECT_EQ(download({}), "Downloading new stories ({0}/{1})");
    // One argument is too few for {0} and {1}, so a text naming the key comes back.
    EXPECT_EQ(download({FormatArgument()}), "FORMAT_ERROR(LOGIN_TEXT_UPDATE_DONWLOAD)");
    EXPECT_THAT(log.Lines(), testing::ElementsAre("[App::GetString] Format error.(key: LOGIN_TEXT_UPDATE_DONWLOAD, param: null)"));
}

}
