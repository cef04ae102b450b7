#include "engine/layout/ComponentRegistry.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/SoftKeyboardOffset.h"
#include "workshop/novels/form/NovelEditorView.h"

namespace Plumvine::Workshop
{

// Creates a novel or changes one.
class NovelEditorScreen final : public Screens::TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;
    bool HasUnsavedChanges() const override { return m_view->Presenter().Modified(); }

private:
    Task<> OnApply();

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
    Callback<> const leave(this, [this] { Leave(false); });
    m_topView->OnSetup(Screens::CommonTopViewUIParameter{
        .TitleText = isUpdate ? "WORKSHOP_MENU_TITLE_EDIT_NOVEL" : "WORKSHOP_MENU_TITLE_NEW_NOVEL",
        .BackButton = {.OnClick = {this, [=, this] { LeaveOrAsk(GetString("WORKSHOP_TEXT_WRITE_NOVEL_NOT_SAVED"), leave); }}},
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

}
