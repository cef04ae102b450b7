#include "ui/controls/EmptyDataView.h"

#include "engine/drawing/Image.h"
#include "engine/text/Text.h"
#include "tests/ui/support/UIFixture.h"

namespace Corvelle::UI
{

using EmptyDataViewTest = Testing::UIFixture;

TEST_F(EmptyDataViewTest, ShowsAnIconOnlyWhenItHasOneAndItsTextWithParticles)
{
    UIService::SetGetStringFunc([](auto, auto arguments) { return FormatWith(Culture::Korean, "{0}(이)가 없어요", arguments); });
    auto const view = UIService::Load<EmptyDataView>(nullptr);
    auto const& icon = view->Node().FindDown<Image>()->Node();
    auto const text = view->Node().FindDown<Text>();

    view->OnSetup(EmptyDataViewParameter{EmptyDataIcon::Comment, EmptyDataViewParameter::CreateTextBuilder("KEY", {"댓글"})});
    EXPECT_TRUE(icon.IsActive());
    EXPECT_EQ(text->GetText(), "댓글이 없어요");

    view->OnSetup(EmptyDataViewParameter{EmptyDataIcon::None, EmptyDataViewParameter::CreateTextBuilder("")});
    EXPECT_FALSE(icon.IsActive());
    EXPECT_EQ(text->GetText(), "");
}

}
