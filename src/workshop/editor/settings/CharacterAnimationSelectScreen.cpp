#include "app/services/CharacterPartService.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/controls/ControlState.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "foundation/tables/AnimationFacialTable.h"
#include "foundation/tables/AnimationMotionTable.h"
#include "foundation/tables/AppTableMgr.h"
#include "screens/common/WorkshopDataCheckIcon.h"
#include "screens/common/lists/ListTitle.h"
#include "workshop/characters/figure/CharacterView.h"
#include "workshop/editor/pickers/EpisodeScriptExtraListAdapter.h"
#include "workshop/editor/pickers/PickerScene.h"
#include "workshop/editor/settings/CharacterAnimationSelectPresenter.h"

namespace Plumvine::Workshop
{

using namespace Screens;

// A tab that names its present choice.
class AnimationButtonWidget final : public Button
{
public:
    void InitWidget(std::string buttonLocalKey, Callback<> onClick)
    {
        m_buttonText->SetKey(std::move(buttonLocalKey));
        SetOnClick(this, std::move(onClick));
    }

    void SetName(std::string_view name) { m_nameText->SetText(name); }
    void DataCheck(bool errorCheck) { m_dataCheckIcon->DataCheckManual(errorCheck); }
    void SetActive(bool isActive) { ShowState(Node(), ControlState::On, isActive); }

private:
    Ref<Text> m_buttonText;
    Ref<Text> m_nameText;
    Ref<WorkshopDataCheckIcon> m_dataCheckIcon;

    TRELLIS_DESCRIBE(AnimationButtonWidget, m_buttonText, m_nameText, m_dataCheckIcon)
};

class CharacterAnimationSelectScreen final : public PickerScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override;
    void OnHide() override;
    void ShowTab(AnimationState);
    void Render(AnimationSelectState const&);
    void Pick(int64_t id);
    Task<> DressAsync(Shared<CharacterModel>);

    // The table's first row stands in for an unknown id.
    AnimationMotionTable::Row Motion() const;
    AnimationFacialTable::Row Facial() const;

    Ref<CharacterView> m_characterView;
    Ref<AnimationButtonWidget> m_facialTabButton;
    Ref<AnimationButtonWidget> m_motionTabButton;
    Ref<EpisodeScriptExtraListAdapter> m_scrollAdapter;
    Ref<AppTableMgr> m_tables;
    Owned<CharacterAnimationSelectPresenter> m_presenter;

    TRELLIS_DESCRIBE(CharacterAnimationSelectScreen, m_characterView, m_facialTabButton, m_motionTabButton, m_scrollAdapter)
};

TRELLIS_COMPONENT(AnimationButtonWidget);
TRELLIS_COMPONENT(CharacterAnimationSelectScreen);

void CharacterAnimationSelectScreen::OnSetup(UIParameter const& parameter)
{
    PickerScene::OnSetup(parameter);
    auto const animation = ParameterAs<CharacterAnimationSelectScreenParameter>().Animation;
    m_tables = App::Get<AppTableMgr>();
    m_presenter = MakePresenter<CharacterAnimationSelectPresenter>(*m_tables, animation);

    SetUpTopView("WORKSHOP_TEXT_ACTOR_ANIMATION_CONFIG",
        {this, [this] { Leave(AnimationChoice{m_presenter->SelectedMotionId(), m_presenter->SelectedFacialId()}); }});
    PickerHeading{"WORKSHOP_TEXT_ANIMATION_LIST"}.ShowWithTabs(
        *m_listTitle, {this, [this](SortState sort) { m_presenter->SetSortTabState(sort); }});
    m_characterView->OnSetup(CharacterViewParameter{CharacterViewParameter::Screen::POSITION_SETTING});
    m_facialTabButton->InitWidget("WORKSHOP_TEXT_ACTOR_ANIMATION_FACE", {this, [this] { ShowTab(AnimationState::FACIAL); }});
    m_motionTabButton->InitWidget("WORKSHOP_TEXT_ACTOR_ANIMATION_ACTION", {this, [this] { ShowTab(AnimationState::MOTION); }});
    m_scrollAdapter->Picked.Connect(this, [this](int64_t id) { Pick(id); });
    ShowTab(AnimationState::FACIAL);
}

void CharacterAnimationSelectScreen::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    if (auto const& character = ParameterAs<CharacterAnimationSelectScreenParameter>().CharacterModel)
        Run(DressAsync(character));
}

void CharacterAnimationSelectScreen::OnHide()
{
    m_characterView->HideCharacter();
    m_presenter->Save();
}

void CharacterAnimationSelectScreen::ShowTab(AnimationState tab)
{
    m_presenter->SetAnimationTabState(tab);
    m_listTitle->InitToggle(ListTitle::InitializeToggle::Toggle2);
    m_characterView->OnMoveCameraSettingView(tab == AnimationState::MOTION);
}

void CharacterAnimationSelectScreen::Render(AnimationSelectState const& state)
{
    auto const show = [&](AnimationButtonWidget& button, AnimationState kind, AnimationSelectState::Tab const& tab)
    {
        button.SetActive(state.AnimationTabState == kind);
        button.SetName(tab.Name);
        button.DataCheck(tab.IsUnknown);
    };
    show(*m_facialTabButton, AnimationState::FACIAL, state.Facial);
    show(*m_motionTabButton, AnimationState::MOTION, state.Motion);
    m_scrollAdapter->UpdateList(state.List);
}

void CharacterAnimationSelectScreen::Pick(int64_t id)
{
    m_presenter->Select(id);
    if (m_presenter->State()->AnimationTabState == AnimationState::FACIAL)
        m_characterView->PlayAnimation(Facial().get());
    else
        m_characterView->PlayAnimation(Motion().get());
}

Task<> CharacterAnimationSelectScreen::DressAsync(Shared<CharacterModel> character)
{
    auto const parts = App::Get<Services::CharacterPartService>()->GetDataCheckedPartList(character->GenderType, character->Parts);
    m_characterView->ShowCharacter();
    m_characterView->SetBoneAssetPathByGenderType(character->GenderType);
    co_await m_characterView->EquipPartsAsync(ToPartItems(parts), "", "");
    // Only now, since the author may have picked while the parts were loading.
    m_characterView->PlayAnimation(Motion().get(), Facial().get(), false);
}

AnimationMotionTable::Row CharacterAnimationSelectScreen::Motion() const
{
    return m_tables->AnimationMotionTable().FirstOrDefault(
        [this](auto const& row) { return row.index == m_presenter->SelectedMotionId(); });
}

AnimationFacialTable::Row CharacterAnimationSelectScreen::Facial() const
{
    return m_tables->AnimationFacialTable().FirstOrDefault(
        [this](auto const& row) { return row.index == m_presenter->SelectedFacialId(); });
}

}
