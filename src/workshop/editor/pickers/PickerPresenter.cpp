#include "workshop/editor/pickers/PickerPresenter.h"

#include <algorithm>

namespace Plumvine::Workshop
{

int PickerState::SelectedIndex() const
{
    auto const item = std::ranges::find(Items, SelectedId, &PickerItem::Id);
    return item == Items.end() ? -1 : static_cast<int>(item - Items.begin());
}

PickerPresenter::PickerPresenter(Choices choices)
    : m_modelList(std::move(choices.Items))
    , m_currentId(choices.CurrentId)
    , m_recent(choices.Recent)
{
    if (m_recent)
        m_latestList = m_recent->Load();
    std::erase_if(m_latestList, [this](int64_t id) { return !Find(id); });

    auto const isUnknown = !Find(m_currentId);
    auto const selectedId = isUnknown ? choices.DefaultId.value_or(m_currentId) : m_currentId;
    m_state.Set({.Items = m_modelList, .SelectedId = selectedId, .IsUnknown = isUnknown});
}

std::string PickerPresenter::NameOf(int64_t id) const
{
    auto const* const item = Find(id);
    return item ? item->Name : "";
}

void PickerPresenter::Select(int64_t id)
{
    m_state.Set({m_state->CurrentTabState, m_state->Items, id});
}

void PickerPresenter::ShowItems(TabState tab)
{
    if (tab == TabState::LATEST)
        ShowLatestSelectedItems();
    else
        ShowListAllItems();
}

void PickerPresenter::ShowListAllItems()
{
    m_state.Set({TabState::ALL, m_modelList, SelectedId(), m_state->IsUnknown});
}

void PickerPresenter::ShowLatestSelectedItems()
{
    std::vector<PickerItem> latest;
    for (auto const id : m_latestList)
        latest.push_back(*Find(id));
    m_state.Set({TabState::LATEST, std::move(latest), SelectedId(), m_state->IsUnknown});
}

void PickerPresenter::Save()
{
    if (IsUpdated() && SelectedId() > 0)
        SaveEvenIfUnchanged();
}

void PickerPresenter::SaveEvenIfUnchanged()
{
    if (!m_recent || !Find(SelectedId()))
        return;
    RecentIds::Add(m_latestList, SelectedId());
    m_recent->Save(m_latestList);
}

PickerItem const* PickerPresenter::Find(int64_t id) const
{
    auto const item = std::ranges::find(m_modelList, id, &PickerItem::Id);
    return item == m_modelList.end() ? nullptr : &*item;
}

}
