#pragma once

#include "engine/lists/RecyclingGrid.h"
#include "workshop/editor/pickers/PickerCell.h"
#include "workshop/editor/pickers/PickerPresenter.h"

namespace Plumvine::Workshop
{

using ScriptGridItemViewsHolder = PickerCell;
using IEpisodeScriptGridItemModel = PickerItem;
using EpisodeScriptGridItemModel = IEpisodeScriptGridItemModel;
using BackgroundItemBaseModel = EpisodeScriptGridItemModel;

// A picker's items as a grid of named pictures. Each picker has a kind of its own, which paints them.
class EpisodeScriptGridScrollAdapter : public RecyclingGrid
{
public:
    // Other items than before are scrolled to the selected one.
    void UpdateList(PickerState const&);

    Signal<int64_t> Picked;

protected:
    virtual void UpdateItem(ScriptGridItemViewsHolder&, IEpisodeScriptGridItemModel const&) {}

private:
    void BindCell(ViewsHolder&) final;
    void Mark(ViewsHolder const&) const;

    OptionalRef<SceneObject> m_noRecentItems;
    PickerState m_state;

    TRELLIS_DESCRIBE(EpisodeScriptGridScrollAdapter, m_noRecentItems)
};

}
