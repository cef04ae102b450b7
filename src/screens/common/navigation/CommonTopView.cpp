/*
 * Sets up the top bar of a scene and carries out the way back. Back is the entry for the button
 * and for callers: with OnWillBack set it goes through ConfirmBackAsync, which calls GoBack on a
 * yes, and otherwise straight to GoBack. A view of the scene's own may join the right end, and
 * Show and Hide take it along.
 */
#include "screens/common/navigation/CommonTopView.h"

#include "engine/base/Guards.h"
#include "engine/controls/Button.h"
#include "engine/input/Input.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Stack.h"
#include "engine/text/Text.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"
#include "ui/controls/icons/NavigatorIconButtonWidget.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(CommonTopView);

namespace
{

constexpr float roomRightOfIcons = 36;

void AddIconButtons(std::vector<CommonTopViewUIParameter::IconButtonProps> const& buttons, SceneObject& parent)
{
    for (auto const& [type, onClick] : buttons)
        UIService::Load<NavigatorIconButtonWidget>(&parent)->OnSetup(type, onClick);
}

}

void CommonTopView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<CommonTopViewUIParameter>();
    // An empty callback becomes nullopt, so that GoBack can tell from the optional whether it has
    // to leave by itself.
    m_onClickBack = settings.BackButton.OnClick ? std::optional(settings.BackButton.OnClick) : std::nullopt;
    m_onWillBack = settings.OnWillBack;
    m_backButton->SetOnClick(this, [this] { Back(); });
    m_backButton->Node().SetActive(settings.BackButton.Enable);
    // The title is looked up as a key only when the flag is set, and an empty one is never looked
    // up.
    SetTitle(settings.NeedLocalizeTitle && !settings.TitleText.empty() ? UIService::GetString(settings.TitleText) : settings.TitleText);

    auto& rightGroup = m_rightButtonGroupViewParent->Node();
    AddIconButtons(settings.LeftButtons, *m_leftButtonGroupViewParent);
    AddIconButtons(settings.RightButtons, rightGroup);
    // Only icons count here: none gives 0 and one or more give 36, even if a text button or the
    // built view follows.
    m_rightButtonGroupViewParent->SetPadding({.Right = settings.RightButtons.empty() ? 0 : roomRightOfIcons});
    if (settings.SideTextButtonParam)
        UIService::Load<SideTextButtonWidget>(&rightGroup)->OnSetup(*settings.SideTextButtonParam);
    if (settings.RightButtonGroupBuilder)
        m_rightButtonGroupView = settings.RightButtonGroupBuilder(Service());
    // The builder may be absent or return nothing, and there is then no view to move.
    if (m_rightButtonGroupView)
        m_rightButtonGroupView->Node().SetParent(&rightGroup);
}

void CommonTopView::Show()
{
    UIBase::Show();
    if (m_rightButtonGroupView)
        m_rightButtonGroupView->Show();
}

void CommonTopView::Hide()
{
    if (m_rightButtonGroupView)
        m_rightButtonGroupView->Hide();
    UIBase::Hide();
}

std::string const& CommonTopView::Title() const
{
    return m_titleField->GetText();
}

void CommonTopView::SetTitle(std::string_view title)
{
    m_titleField->SetText(title);
}

void CommonTopView::Back()
{
    // A second tap while the question is open would ask again, and two answers could go back
    // twice.
    if (m_isWaitingResponseForBack)
        return;
    if (m_onWillBack)
        Run(ConfirmBackAsync());
    else
        GoBack();
}

Task<> CommonTopView::ConfirmBackAsync()
{
    auto const waiting = Hold(m_isWaitingResponseForBack);
    // A tap on the button ends the editing of a field. The back key does not, and the check would miss what was typed last.
    Input::Select(nullptr);
    // The bar may be destroyed during the wait, and a yes that comes after that does nothing.
    if (co_await m_onWillBack() && !IsDestroyed())
        GoBack();
}

// The answer may come when another scene lies on top, and that one must stay.
void CommonTopView::GoBack()
{
    // The action from the parameter takes the place of leaving; BackSceneUI serves a bar that lies
    // in no scene.
    if (m_onClickBack)
        (*m_onClickBack)();
    else if (auto const scene = Node().FindUp<UIScene>())
        scene->Leave();
    else
        Service().BackSceneUI();
}

}
