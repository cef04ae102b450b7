#pragma once

#include "engine/lists/RecyclingList.h"
#include "workshop/editor/pickers/PickerPresenter.h"

namespace Plumvine::Workshop
{

using EpisodeScriptExtraModel = PickerItem;

// A picker's items as a list of names.
class EpisodeScriptExtraListAdapter final : public RecyclingList
{
public:
    // Other items than before are scrolled to the selected one.
    void UpdateList(PickerState const&);

    Signal<int64_t> Picked;

private:
    void BindRow(ViewsHolder&) override;

    Ref<SceneObject> m_noRecentItems;
    bool m_isBgm = false; // Its rows have an icon, which can carry the warning mark.
    PickerState m_state;

    TRELLIS_DESCRIBE(EpisodeScriptExtraListAdapter, m_noRecentItems, m_isBgm)
};

}
