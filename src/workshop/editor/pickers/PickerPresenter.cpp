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
    : m_choices(std::move(choices))
{
    if (m_choices.Recent)
        m_latestList = m_choices.Recent->Load();
    std::erase_if(m_latestList, [this](int64_t id) { return !Find(id); });

    auto const currentId = m_choices.CurrentId;
    auto const isUnknown = !Find(currentId);
    m_state.Set({m_choices.Items, isUnknown ? m_choices.DefaultId.value_or(currentId) : currentId, isUnknown});
}

std::string PickerPresenter::NameOf(int64_t id) const
{
    auto const* const item = Find(id);
    return item ? item->Name : "";
}

void PickerPresenter::Select(int64_t id)
{
    m_state.Set({m_state->Items, id});
}

void PickerPresenter::ShowItems(TabState tab)
{
    std::vector<PickerItem> latest;
    for (auto const id : m_latestList)
        latest.push_back(*Find(id));
    m_state.Update([&](auto& next) { next.Items = tab == TabState::ALL ? m_choices.Items : List(std::move(latest)); });
}

void PickerPresenter::Save()
{
    if (SelectedId() != m_choices.CurrentId && SelectedId() > 0)
        SaveEvenIfUnchanged();
}

void PickerPresenter::SaveEvenIfUnchanged()
{
    if (!m_choices.Recent || !Find(SelectedId()))
        return;
    RecentIds::Add(m_latestList, SelectedId());
    m_choices.Recent->Save(m_latestList);
}

PickerItem const* PickerPresenter::Find(int64_t id) const
{
    auto const item = std::ranges::find(m_choices.Items, id, &PickerItem::Id);
    return item == m_choices.Items.end() ? nullptr : &*item;
}

}
