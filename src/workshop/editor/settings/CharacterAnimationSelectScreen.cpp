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
#include "workshop/editor/pickers/PickerChoices.h"
#include "workshop/editor/pickers/PickerScene.h"
#include "workshop/editor/settings/CharacterAnimationSelectScreenParameter.h"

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
    enum class AnimationState
    {
        FACIAL,
        MOTION,
    };

    void OnShow() override;
    void OnHide() override;
    PickerPresenter& ShownPicker() const { return m_animTabState == AnimationState::FACIAL ? *m_facials : *m_motions; }
    void ShowTab(AnimationState);
    void Render();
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
    Owned<CharacterAnimationSelectPresenter> m_facials;
    Owned<CharacterAnimationSelectPresenter> m_motions;
    AnimationState m_animTabState = AnimationState::FACIAL;

    TRELLIS_DESCRIBE(CharacterAnimationSelectScreen, m_characterView, m_facialTabButton, m_motionTabButton, m_scrollAdapter)
};

TRELLIS_COMPONENT(AnimationButtonWidget);
TRELLIS_COMPONENT(CharacterAnimationSelectScreen);

void CharacterAnimationSelectScreen::OnSetup(UIParameter const& parameter)
{
    PickerScene::OnSetup(parameter);
    auto const animation = ParameterAs<CharacterAnimationSelectScreenParameter>().Animation;
    m_tables = App::Get<AppTableMgr>();
    m_facials = MakePresenter<PickerPresenter>(PickerChoices::Facials(*m_tables, animation.FacialId));
    m_motions = MakePresenter<PickerPresenter>(PickerChoices::Motions(*m_tables, animation.MotionId));

    SetUpHeadings({"WORKSHOP_TEXT_ACTOR_ANIMATION_CONFIG", "WORKSHOP_TEXT_ANIMATION_LIST"},
        {this, [this] { Leave(AnimationChoice{m_motions->SelectedId(), m_facials->SelectedId()}); }},
        {this, [this](SortState sort) { ShownPicker().ShowItems(sort); }});
    m_characterView->OnSetup(CharacterViewParameter{CharacterViewParameter::Screen::POSITION_SETTING});
    m_facialTabButton->InitWidget("WORKSHOP_TEXT_ACTOR_ANIMATION_FACE", {this, [this] { ShowTab(AnimationState::FACIAL); }});
    m_motionTabButton->InitWidget("WORKSHOP_TEXT_ACTOR_ANIMATION_ACTION", {this, [this] { ShowTab(AnimationState::MOTION); }});
    m_scrollAdapter->Picked.Connect(this, [this](int64_t id) { Pick(id); });
    ShowTab(AnimationState::FACIAL);
}

void CharacterAnimationSelectScreen::OnShow()
{
    for (auto const* const picker : {m_facials.Get(), m_motions.Get()})
        picker->State().Subscribe(WhileShown(), [this](auto const&) { Render(); });
    if (auto const& character = ParameterAs<CharacterAnimationSelectScreenParameter>().CharacterModel)
        Run(DressAsync(character));
}

void CharacterAnimationSelectScreen::OnHide()
{
    m_characterView->HideCharacter();
    m_facials->SaveEvenIfUnchanged();
    m_motions->SaveEvenIfUnchanged();
}

void CharacterAnimationSelectScreen::ShowTab(AnimationState tab)
{
    m_animTabState = tab;
    m_listTitle->InitToggle(ListTitle::InitializeToggle::Toggle2);
    ShownPicker().ShowItems(SortState::ALL);
    m_characterView->OnMoveCameraSettingView(tab == AnimationState::MOTION);
}

void CharacterAnimationSelectScreen::Render()
{
    m_facialTabButton->SetActive(m_animTabState == AnimationState::FACIAL);
    m_facialTabButton->SetName(m_facials->NameOf(m_facials->SelectedId()));
    m_facialTabButton->DataCheck(m_facials->State().Value().IsUnknown);
    m_motionTabButton->SetActive(m_animTabState == AnimationState::MOTION);
    m_motionTabButton->SetName(Motion() ? m_motions->NameOf(Motion()->index) : "");
    m_motionTabButton->DataCheck(m_motions->State().Value().IsUnknown);
    m_scrollAdapter->UpdateList(ShownPicker().State().Value());
}

void CharacterAnimationSelectScreen::Pick(int64_t id)
{
    ShownPicker().Select(id);
    if (m_animTabState == AnimationState::FACIAL)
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
    return m_tables->AnimationMotionTable().FirstOrDefault([this](auto const& row) { return row.index == m_motions->SelectedId(); });
}

AnimationFacialTable::Row CharacterAnimationSelectScreen::Facial() const
{
    return m_tables->AnimationFacialTable().FirstOrDefault([this](auto const& row) { return row.index == m_facials->SelectedId(); });
}

}
