#include "engine/lists/RowPool.h"

#include <algorithm>

namespace Trellis
{

namespace
{

using Rows = std::vector<Owned<ViewsHolder>>;

Owned<ViewsHolder> Take(Rows& rows, Rows::iterator position)
{
    if (position == rows.end())
        return nullptr;
    auto row = std::move(*position);
    rows.erase(position);
    return row;
}

Owned<ViewsHolder> Take(Rows& rows, ViewsHolder const& row)
{
    return Take(rows, std::ranges::find(rows, &row, &Owned<ViewsHolder>::Get));
}

}

ViewsHolder* RowPool::ShownAt(int slot) const
{
    auto const found = std::ranges::lower_bound(m_shown, slot, {}, [](auto const& row) { return row->m_slot; });
    return found != m_shown.end() && (*found)->m_slot == slot ? found->Get() : nullptr;
}

ViewsHolder& RowPool::Show(Owned<ViewsHolder> row, int slot)
{
    auto& shown = *row;
    shown.m_slot = slot;
    m_shown.insert(std::ranges::lower_bound(m_shown, slot, {}, [](auto const& other) { return other->m_slot; }), std::move(row));
    shown.Root().SetActive(true);
    return shown;
}

void RowPool::MakeSpare(ViewsHolder const& row)
{
    if (auto taken = Take(m_shown, row))
        m_spare.push_back(std::move(taken));
}

void RowPool::Lift(ViewsHolder const& row)
{
    if (auto taken = Take(m_shown, row))
        m_lifted.push_back(std::move(taken));
}

Owned<ViewsHolder> RowPool::TakeSpare(Predicate const& suits)
{
    auto const newest = std::find_if(m_spare.rbegin(), m_spare.rend(), [&](auto const& row) { return suits(*row); });
    return Take(m_spare, newest == m_spare.rend() ? m_spare.end() : std::prev(newest.base()));
}

void RowPool::HideSpares()
{
    for (size_t i = 0; i < m_spare.size(); ++i)
        m_spare[i]->Root().SetActive(false);
}

void RowPool::ReclaimLifted(SceneObject& parent)
{
    for (auto& row : std::exchange(m_lifted, {}))
    {
        if (!row->m_root)
            continue;
        row->m_root->SetParent(&parent);
        m_spare.push_back(std::move(row));
    }
}

void RowPool::RetireAll()
{
    for (auto const* const rows : {&m_shown, &m_spare, &m_lifted})
    {
        for (auto const& row : *rows)
            row->Retire();
    }
}

}
