#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/BGEffectTable.h"
#include "foundation/tables/BGMTable.h"
#include "screens/account/menu/MenuToggleItem.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/UIService.h"
#include "workshop/editor/common/StageName.h"
#include "workshop/editor/pickers/EpisodeScriptBGEffectSelectParameter.h"
#include "workshop/editor/pickers/EpisodeScriptBGMSelectParameter.h"
#include "workshop/editor/settings/BackgroundSettingsScreenParameter.h"
#include "workshop/editor/settings/DialogSettingsMenuButtonItem.h"

namespace Plumvine::Workshop
{

using namespace Screens;

namespace
{

// An id below 1 stands for none and has no name. An unknown one is marked, and named like the table's first row.
void ShowChoice(DialogSettingsMenuButtonItem& item, auto const& table, int id)
{
    auto const isKnown = table.HasIndex(id);
    auto const named = !isKnown ? table.FirstOrDefault() : id >= 1 ? table.Get(id) : nullptr;
    item.SetArrowText(named ? StageName(named->localKey) : "");
    item.SetArrowColor(StyleSheet::Colour(id >= 1 ? "accent" : "muted"));
    item.DataCheck(!isKnown);
}

}

// Going back answers with the settings as they stand.
class BackgroundSettingsScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override { Render(); }
    void Render();
    void Flip(bool& setting);
    Task<> SelectBgmAsync();
    Task<> SelectEffectAsync();

    Ref<MenuToggleItem> m_keepButton;
    Ref<MenuToggleItem> m_transitionButton;
    Ref<DialogSettingsMenuButtonItem> m_bgmButton;
    Ref<DialogSettingsMenuButtonItem> m_effectButton;
    BackgroundSettings m_settings;

    TRELLIS_DESCRIBE(BackgroundSettingsScreen, m_keepButton, m_transitionButton, m_bgmButton, m_effectButton)
};

TRELLIS_COMPONENT(BackgroundSettingsScreen);

void BackgroundSettingsScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_settings = ParameterAs<BackgroundSettingsScreenParameter>().Settings;
    m_topView->OnSetup(CommonTopViewUIParameter{
        .TitleText = "WORKSHOP_TEXT_SET_BG_DETAIL", .BackButton = {.OnClick = {this, [this] { Leave(m_settings); }}}});

    m_keepButton->OnSetup(MenuToggleItemParameter{
        {"WORKSHOP_TEXT_ACTOR_CONTINUE", "WORKSHOP_TEXT_ACTOR_CONTINUE_GUIDE"}, {this, [this](auto&) { Flip(m_settings.KeepCharacter); }}});
    m_transitionButton->OnSetup(MenuToggleItemParameter{{"WORKSHOP_TEXT_SCENE_CHANGE_EFFECT", "WORKSHOP_TEXT_SCENE_CHANGE_EFFECT_GUIDE"},
        {this, [this](auto&) { Flip(m_settings.IsTransition); }}});
    m_bgmButton->OnSetup(DialogSettingsMenuButtonItemParameter{
        {"WORKSHOP_MENU_SELECT_BGM", "WORKSHOP_TEXT_SELECT_BGM_GUIDE"}, {this, [this] { Run(SelectBgmAsync()); }}});
    m_effectButton->OnSetup(DialogSettingsMenuButtonItemParameter{
        {"WORKSHOP_MENU_SELECT_BG_FX", "WORKSHOP_TEXT_SELECT_BG_FX_GUIDE"}, {this, [this] { Run(SelectEffectAsync()); }}});
}

void BackgroundSettingsScreen::Render()
{
    auto const& tables = *App::Get<AppTableMgr>();
    m_keepButton->SetOn(m_settings.KeepCharacter);
    m_transitionButton->SetOn(m_settings.IsTransition);
    ShowChoice(*m_bgmButton, tables.BGMTable(), m_settings.BgmId);
    ShowChoice(*m_effectButton, tables.BGEffectTable(), m_settings.EffectId);
}

void BackgroundSettingsScreen::Flip(bool& setting)
{
    setting = !setting;
    Render();
}

Task<> BackgroundSettingsScreen::SelectBgmAsync()
{
    if (auto const id = co_await Service().ShowSceneUI<EpisodeScriptBGMSelectScreen, int>({.CurrentBGMId = m_settings.BgmId}))
        m_settings.BgmId = *id;
}

Task<> BackgroundSettingsScreen::SelectEffectAsync()
{
    auto const backgroundId = ParameterAs<BackgroundSettingsScreenParameter>().BackgroundId;
    auto const id = co_await Service().ShowSceneUI<EpisodeScriptBGEffectSelectScreen, int>(
        {.CurrentEffectId = m_settings.EffectId, .CurrentBackgroundId = backgroundId});
    if (id)
        m_settings.EffectId = *id;
}

}
