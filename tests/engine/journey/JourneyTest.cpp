#include "tools/journey/Journey.h"

#include "engine/controls/Button.h"
#include "engine/storage/Files.h"
#include "engine/text/Text.h"
#include "tests/engine/support/Touch.h"

#include <gmock/gmock.h>

namespace Trellis::Journeys
{

namespace
{

// Each row says that it was tapped. The second lies under a cover, and the last one logs an error.
RegisterProgram const rows("rows",
    [](Journey&, Step&)
    {
        auto const root = Testing::ShowOnCanvas(R"(
            <Node fill="">
              <Button name="Row" left="0" right="0" top="400" height="200"><Text literal="third"/></Button>
              <Button name="Row" left="0" right="0" top="0" height="200"><Text richText="true" literal="&lt;color=#f00&gt;first&lt;/color&gt; row"/></Button>
              <Button name="Row" left="0" right="0" top="200" height="200"><Text literal="second"/></Button>
              <Button name="Broken" left="0" right="0" top="600" height="200"/>
              <Image left="0" right="0" top="200" height="200"/>
              <Text literal="unseen" opacity="0"/>
            </Node>)");
        for (auto const& button : root->FindAllDown<Button>())
            button->OnClick(root.Get(), [button] { button->Node().FindDown<Text>()->SetText("tapped"); });
        Files::WriteText(Paths::Data() / "left behind", "");
        return std::make_unique<Program>();
    });

std::string FailureOf(std::string const& script)
{
    TemporaryFolder const pictures;
    try
    {
        Journey::RunText("test.journey", script, pictures.Root());
        return {};
    }
    catch (JourneyError const& error)
    {
        return error.what();
    }
}

}

TEST(Journey, FindsTargetsByTextNameAndPlace)
{
    EXPECT_EQ(FailureOf(R"(# A comment.
        rows
        expect 3 Row
        expect no "unseen"
        expect enabled "first row"
        tap "fir*"
        wait Row #1 "tapped"   # In reading order, not in that of the file.
        expect Row#3 "third"
        tap at 500 500
        expect 2 "tapped"
        tap Broken
        expect error "missing or destroyed"
    )"),
        "");
    EXPECT_FALSE(Files::Exists(Paths::Data() / "left behind"));
}

TEST(Journey, AFailureNamesItsLineAndReason)
{
    std::pair<std::string, std::string> const cases[] = {
        {"", "test.journey: the journey is empty"},
        {"rose", "test.journey:1: rose\n  rose is no program"},
        {"rows\n\ntip Row", "test.journey:3: tip Row\n  tip is no command"},
        {"rows\ntap \"first", "test.journey:2: tap \"first\n  the closing quote is missing"},
        {"rows\ntap \"fourth\"", "it is not shown\n  the screen shows \"first row\" \"second\" \"third\""},
        {"rows\ntap \"second\"", "it is shown, but it is covered"},
        {"rows\nexpect no Row", "it is still shown"},
        {"rows\nexpect disabled Row", "no such control is disabled"},
        {"rows\nseconds soon", "soon is no number"},
        {"rows\nback soon", "soon is one word too many"},
        {"rows\ntap Broken", "missing or destroyed (test.journey:2: tap Broken)"},
        {"rows\npicture ../outside", "must stay inside"},
    };
    for (auto const& [script, message] : cases)
        EXPECT_THAT(FailureOf(script), testing::HasSubstr(message));
}

}
