/*
 * Sets up one EmptyDataView twice, first with an icon and a text with arguments, then without
 * either. The second setup has to undo what the first one showed.
 */
#include "ui/controls/EmptyDataView.h"

#include "engine/drawing/Image.h"
#include "engine/text/Text.h"
#include "tests/ui/support/UIFixture.h"

namespace Corvelle::UI
{

using EmptyDataViewTest = Testing::UIFixture;

TEST_F(EmptyDataViewTest, ShowsAnIconOnlyWhenItHasOneAndItsText)
{
    // Ignores the key, so the text checks only that the builder's arguments reach the installed
    // function.
    UIService::SetGetStringFunc([](auto, auto arguments) { return FormatWith(Culture::Korean, "{0} 없음", arguments); });
    auto const view = UIService::Load<EmptyDataView>(nullptr);
    // Taken once and checked after both setups, so the icon must be switched on and off rather
    // than made anew.
    auto const& icon = view->Node().FindDown<Image>()->Node();
    auto const text = view->Node().FindDown<Text>();

    view->OnSetup(EmptyDataViewParameter{EmptyDataIcon::Comment, EmptyDataViewParameter::CreateTextBuilder("KEY", {"댓글"})});
    EXPECT_TRUE(icon.IsActive());
    EXPECT_EQ(text->GetText(), "댓글 없음");

    view->OnSetup(EmptyDataViewParameter{EmptyDataIcon::None, EmptyDataViewParameter::CreateTextBuilder("")});
    EXPECT_FALSE(icon.IsActive());
    EXPECT_EQ(text->GetText(), "");
}

}
