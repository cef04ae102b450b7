#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/tables/AnimationFacialTable.h"
#include "foundation/tables/AnimationMotionTable.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/EpisodeTextPrinterTable.h"
#include "screens/account/menu/MenuToggleItem.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/UIService.h"
#include "workshop/editor/common/StageName.h"
#include "workshop/editor/pickers/EpisodeScriptTextPrinterSelectScreenParameter.h"
#include "workshop/editor/settings/CharacterAnimationSelectScreenParameter.h"
#include "workshop/editor/settings/CharacterPositionSelectScreenParameter.h"
#include "workshop/editor/settings/DialogSettingsMenuButtonItem.h"
#include "workshop/editor/settings/DialogSettingsScreenParameter.h"

namespace Plumvine::Workshop
{

using namespace Screens;

namespace
{

// The name of the stand-in, where the table lacks the id.
std::string NameOf(auto const& table, int64_t id, auto const& standIn)
{
    auto const key = table.GetLocalKey(table.HasIndex(id) || !standIn ? id : standIn->index);
    return StageName(key.value_or(""));
}

}

// Going back answers with the settings as they stand.
class DialogSettingsScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override { Render(); }
    void Render();
    void FlipHidden();
    void FlipSilent();
    Task<> SelectPositionAsync();
    Task<> SelectAnimationAsync();
    Task<> SelectTextBoxAsync();

    Ref<MenuToggleItem> m_hiddenButton;
    Ref<MenuToggleItem> m_silentButton;
    Ref<DialogSettingsMenuPositionButtonItem> m_positionButton;
    Ref<DialogSettingsMenuButtonItem> m_animationButton;
    Ref<DialogSettingsMenuButtonItem> m_textBoxButton;
    DialogSettings m_settings;

    TRELLIS_DESCRIBE(DialogSettingsScreen, m_hiddenButton, m_silentButton, m_positionButton, m_animationButton, m_textBoxButton)
};

TRELLIS_COMPONENT(DialogSettingsScreen);

void DialogSettingsScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_settings = ParameterAs<DialogSettingsScreenParameter>().Settings;
    m_topView->OnSetup(CommonTopViewUIParameter{
        .TitleText = "WORKSHOP_MENU_ACTOR_CONFIG", .BackButton = {.OnClick = {this, [this] { Leave(m_settings); }}}});

    LocalKey const hideGuide(
        "{0}\n{1}", GetString("WORKSHOP_TEXT_ACTOR_POSITION_HIDE_GUIDE"), GetString("WORKSHOP_TEXT_ACTOR_POSITION_HIDE_GUIDE_SECOND"));
    m_hiddenButton->OnSetup(
        MenuToggleItemParameter{{"WORKSHOP_TEXT_ACTOR_POSITION_HIDE", hideGuide}, {this, [this](auto&) { FlipHidden(); }}});
    m_silentButton->OnSetup(MenuToggleItemParameter{
        {"WORKSHOP_TEXT_ACTOR_POSITION_ONLY", "WORKSHOP_TEXT_ACTOR_POSITION_ONLY_GUIDE"}, {this, [this](auto&) { FlipSilent(); }}});
    m_positionButton->OnSetup(
        DialogSettingsMenuButtonItemParameter{{"WORKSHOP_TEXT_ACTOR_POSITION_CONFIG", "WORKSHOP_TEXT_ACTOR_POSITION_CONFIG_GUIDE"},
            {this, [this] { Run(SelectPositionAsync()); }}});
    m_animationButton->OnSetup(
        DialogSettingsMenuButtonItemParameter{{"WORKSHOP_TEXT_ACTOR_ANIMATION_CONFIG", "WORKSHOP_TEXT_ACTOR_ANIMATION_CONFIG_GUIDE"},
            {this, [this] { Run(SelectAnimationAsync()); }}});
    m_textBoxButton->OnSetup(DialogSettingsMenuButtonItemParameter{
        {"WORKSHOP_TEXT_ACTOR_DIALOG_CONFIG", "WORKSHOP_TEXT_ACTOR_DIALOG_CONFIG_GUIDE"}, {this, [this] { Run(SelectTextBoxAsync()); }}});
}

void DialogSettingsScreen::Render()
{
    auto const& [isSilent, isVisible, position, motionId, facialId, printerId] = m_settings;
    m_hiddenButton->SetOn(!isVisible);
    m_silentButton->SetOn(isSilent);

    auto const hidden = GetString("WORKSHOP_TEXT_ACTOR_POSITION_HIDE");
    m_positionButton->SetEnable(isVisible);
    m_positionButton->SetArrowText("", hidden);
    m_positionButton->SetPosition(position);

    auto const& tables = *App::Get<AppTableMgr>();
    auto const& motions = tables.AnimationMotionTable();
    auto const& facials = tables.AnimationFacialTable();
    m_animationButton->SetEnable(isVisible);
    m_animationButton->SetArrowText(
        NameOf(facials, facialId, facials.FirstOrDefault()) + " " + NameOf(motions, motionId, motions.FirstOrDefault()), hidden);
    m_animationButton->DataCheck(!motions.HasIndex(motionId) || !facials.HasIndex(facialId));

    auto const& printers = tables.TextPrinterTable();
    m_textBoxButton->SetEnable(!isSilent);
    m_textBoxButton->SetArrowText(NameOf(printers, printerId, printers.FirstOrDefault(EpisodeTextPrinterType::Dialogue)),
        GetString("WORKSHOP_TEXT_ACTOR_POSITION_ONLY"));
    m_textBoxButton->DataCheck(!printers.HasIndex(printerId));
}

// A character that is neither seen nor heard would make no line, so each switch turns the other off.
void DialogSettingsScreen::FlipHidden()
{
    m_settings.IsVisible = !m_settings.IsVisible;
    m_settings.IsSilent = false;
    Render();
}

void DialogSettingsScreen::FlipSilent()
{
    m_settings.IsSilent = !m_settings.IsSilent;
    m_settings.IsVisible = true;
    Render();
}

Task<> DialogSettingsScreen::SelectPositionAsync()
{
    if (auto const position = co_await Service().ShowSceneUI<CharacterPositionSelectScreen, CharacterPosition>({m_settings.Position}))
        m_settings.Position = *position;
}

Task<> DialogSettingsScreen::SelectAnimationAsync()
{
    auto const animation = co_await Service().ShowSceneUI<CharacterAnimationSelectScreen, AnimationChoice>(
        {ParameterAs<DialogSettingsScreenParameter>().CharacterModel, {m_settings.MotionId, m_settings.FacialId}});
    if (!animation)
        co_return;
    m_settings.MotionId = animation->MotionId;
    m_settings.FacialId = animation->FacialId;
}

Task<> DialogSettingsScreen::SelectTextBoxAsync()
{
    auto const id = co_await Service().ShowSceneUI<EpisodeScriptTextPrinterSelectScreen, int64_t>(
        {EpisodeTextPrinterType::Dialogue, m_settings.TextPrinterId, ParameterAs<DialogSettingsScreenParameter>().CurrentBackgroundId});
    if (id)
        m_settings.TextPrinterId = *id;
}

}
