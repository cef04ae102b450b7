#include "engine/layout/ComponentRegistry.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/SoftKeyboardOffset.h"
#include "ui/UIService.h"
#include "ui/dialogs/NoticeUIParameter.h"
#include "workshop/novels/form/NovelEditorView.h"

namespace Plumvine::Workshop
{

// Creates a novel or changes one.
class NovelEditorScreen final : public Screens::TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    Task<> OnApply();
    void Close();

    Ref<NovelEditorView> m_view;

    TRELLIS_DESCRIBE(NovelEditorScreen, m_view);
};

TRELLIS_COMPONENT(NovelEditorScreen);

void NovelEditorScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    SoftKeyboardOffset::ApplyHandler(&m_view->Node());
    m_view->OnSetup(parameter);

    auto const isUpdate = ParameterAs<NovelEditorViewParameter>().NovelBase.NovelId.has_value();
    auto const buttonState = [this](NovelEditorState const& state)
    { return Screens::SideTextButtonState{.Enabled = m_view->Presenter().Modified() && state.Required()}; };
    m_topView->OnSetup(Screens::CommonTopViewUIParameter{
        .TitleText = isUpdate ? "WORKSHOP_TEXT_UPDATE" : "WORKSHOP_MENU_TITLE_NEW_NOVEL",
        .BackButton = {.OnClick = {this, [this] { Close(); }}},
        .SideTextButtonParam = {{
            .ButtonText = GetString(isUpdate ? "WORKSHOP_TEXT_UPDATE" : "WORKSHOP_TEXT_CREATE"),
            .Binder = m_view->Presenter().State().Values().Select(buttonState),
            .OnClick = {this, [this] { Run(OnApply()); }},
        }},
    });
}

Task<> NovelEditorScreen::OnApply()
{
    if (co_await m_view->Presenter().Apply())
        Leave(true);
}

void NovelEditorScreen::Close()
{
    if (!m_view->Presenter().Modified())
        return Leave(false);
    Service().ShowPopupUI<NoticePopup>({
        .MessageText = GetString("WORKSHOP_TEXT_WRITE_NOVEL_NOT_SAVED"),
        .Cancelable = true,
        .OnClickConfirm = {this, [this] { Leave(false); }},
    });
}

}
