#pragma once

#include "workshop/editor/pickers/PickerPresenter.h"
#include "workshop/editor/settings/CharacterAnimationSelectScreenParameter.h"

namespace Plumvine
{
class AppTableMgr;
}

namespace Plumvine::Workshop
{

using SortState = TabState;

enum class AnimationState
{
    FACIAL,
    MOTION,
};

struct AnimationSelectState
{
    struct Tab
    {
        std::string Name; // Of its choice.
        bool IsUnknown = false;

        bool operator==(Tab const&) const = default;
    };

    AnimationState AnimationTabState = AnimationState::FACIAL;
    Tab Facial;
    Tab Motion;
    PickerState List; // Of the tab that is on.

    bool operator==(AnimationSelectState const&) const = default;
};

// An expression and a motion, each picked from the list of its tab. An unknown id stays until the author picks another.
class CharacterAnimationSelectPresenter final : public Presenter<AnimationSelectState>
{
public:
    CharacterAnimationSelectPresenter(AppTableMgr const&, AnimationChoice);

    int64_t SelectedFacialId() const { return m_facials->SelectedId(); }
    int64_t SelectedMotionId() const { return m_motions->SelectedId(); }

    // A tab opens with all of its items.
    void SetAnimationTabState(AnimationState);
    void SetSortTabState(SortState);
    void Select(int64_t id);

    // Records both choices as the newest recent ones, changed or not.
    void Save();

private:
    PickerPresenter& PickerOf(AnimationState tab) const { return tab == AnimationState::FACIAL ? *m_facials : *m_motions; }
    void Publish(AnimationState);

    Owned<PickerPresenter> m_facials;
    Owned<PickerPresenter> m_motions;
    int64_t m_firstMotionId = 0; // It is named in place of an unknown one.
};

}
