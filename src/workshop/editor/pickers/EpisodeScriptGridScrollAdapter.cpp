#include "workshop/editor/pickers/EpisodeScriptGridScrollAdapter.h"

#include "engine/layout/ComponentRegistry.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(EpisodeScriptGridScrollAdapter);

void EpisodeScriptGridScrollAdapter::UpdateList(PickerState const& state)
{
    if (std::exchange(m_state, state).Items != state.Items)
    {
        ResetCells(state.Items.Count());
        ScrollToCell(std::max(state.SelectedIndex(), 0));
    }
    for (auto const& holder : VisibleCells())
        Mark(*holder);
    if (m_noRecentItems)
        m_noRecentItems->SetActive(state.HasNoRecentItems());
}

void EpisodeScriptGridScrollAdapter::BindCell(ViewsHolder& holder)
{
    auto const& item = m_state.Items[static_cast<size_t>(holder.ItemIndex())];
    auto& cell = *holder.Root().Find<PickerCell>();
    cell.SetName(item.Name);
    cell.SetOnClick(this, [this, id = item.Id] { Picked(id); });
    UpdateItem(cell, item);
    Mark(holder);
}

void EpisodeScriptGridScrollAdapter::Mark(ViewsHolder const& holder) const
{
    auto& cell = *holder.Root().Find<PickerCell>();
    auto const isSelected = holder.ItemIndex() == m_state.SelectedIndex();
    cell.SetSelected(isSelected);
    cell.DataCheck(isSelected && m_state.IsUnknown);
}

}
