#include "workshop/editor/settings/CharacterAnimationSelectPresenter.h"

#include "foundation/tables/AnimationMotionTable.h"
#include "foundation/tables/AppTableMgr.h"
#include "workshop/editor/pickers/PickerChoices.h"

namespace Plumvine::Workshop
{

CharacterAnimationSelectPresenter::CharacterAnimationSelectPresenter(AppTableMgr const& tables, AnimationChoice current)
    : m_facials(Make<PickerPresenter>(PickerChoices::Facials(tables, current.FacialId)))
    , m_motions(Make<PickerPresenter>(PickerChoices::Motions(tables, current.MotionId)))
{
    if (auto const first = tables.AnimationMotionTable().FirstOrDefault())
        m_firstMotionId = first->index;
    Publish(AnimationState::FACIAL);
}

void CharacterAnimationSelectPresenter::SetAnimationTabState(AnimationState tab)
{
    PickerOf(tab).ShowItems(SortState::ALL);
    Publish(tab);
}

void CharacterAnimationSelectPresenter::SetSortTabState(SortState sort)
{
    PickerOf(m_state->AnimationTabState).ShowItems(sort);
    Publish(m_state->AnimationTabState);
}

void CharacterAnimationSelectPresenter::Select(int64_t id)
{
    PickerOf(m_state->AnimationTabState).Select(id);
    Publish(m_state->AnimationTabState);
}

void CharacterAnimationSelectPresenter::Save()
{
    m_facials->SaveEvenIfUnchanged();
    m_motions->SaveEvenIfUnchanged();
}

void CharacterAnimationSelectPresenter::Publish(AnimationState tab)
{
    auto const isMotionUnknown = m_motions->State()->IsUnknown;
    m_state.Set({
        .AnimationTabState = tab,
        .Facial = {m_facials->NameOf(SelectedFacialId()), m_facials->State()->IsUnknown},
        .Motion = {m_motions->NameOf(isMotionUnknown ? m_firstMotionId : SelectedMotionId()), isMotionUnknown},
        .List = PickerOf(tab).State().Value(),
    });
}

}
