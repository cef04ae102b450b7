#include "workshop/editor/pickers/WorkshopEditorGridTypeScreen.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/lists/RecyclingGrid.h"
#include "workshop/editor/pickers/PickerCell.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(WorkshopEditorGridTypeScreen);

void WorkshopEditorGridTypeScreen::SetUpPicker(Headings const& headings, PickerPresenter::Choices choices)
{
    m_presenter = MakePresenter<PickerPresenter>(std::move(choices));
    Callback<> const close(this, [this] { Close(); });
    if (m_presenter->HasRecentTab())
        SetUpHeadings(headings, close, {this, [this](TabState tab) { m_presenter->ShowItems(tab); }});
    else
        SetUpHeadings(headings, close);

    m_scrollAdapter->CellBound.Connect(this,
        [this](ViewsHolder& holder)
        {
            auto const& item = m_shown->Items[static_cast<size_t>(holder.ItemIndex())];
            auto& cell = *holder.Root().Find<PickerCell>();
            cell.SetName(item.Name);
            cell.SetOnClick(this, [this, id = item.Id] { m_presenter->Select(id); });
            PaintCell(cell, item.Id);
            Mark(cell, holder.ItemIndex());
        });
    Node().LayOutNow();
}

void WorkshopEditorGridTypeScreen::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
}

void WorkshopEditorGridTypeScreen::Render(PickerState const& state)
{
    auto const former = std::exchange(m_shown, state);
    if (!former || former->Items != state.Items)
    {
        m_scrollAdapter->ResetCells(state.Items.Count());
        m_scrollAdapter->ScrollToCell(std::max(state.SelectedIndex(), 0));
    }
    for (auto const& holder : m_scrollAdapter->VisibleCells())
        Mark(*holder->Root().Find<PickerCell>(), holder->ItemIndex());
    if (!former || former->SelectedId != state.SelectedId)
        SelectItem(state.SelectedId);
}

void WorkshopEditorGridTypeScreen::Mark(PickerCell& cell, int index) const
{
    auto const isSelected = index == m_shown->SelectedIndex();
    cell.SetSelected(isSelected);
    cell.DataCheck(isSelected && m_shown->IsUnknown);
}

void WorkshopEditorGridTypeScreen::Close()
{
    m_presenter->Save();
    Answer(m_presenter->SelectedId());
}

}
