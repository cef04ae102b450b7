#pragma once

#include "engine/lists/ViewsHolder.h"

#include <functional>
#include <span>
#include <vector>

namespace Trellis
{

// Owns the rows of one list. A row is shown at a slot, spare, or lifted: out of the list, but not to be used again.
class RowPool
{
public:
    using Predicate = std::function<bool(ViewsHolder const&)>;

    // In the order of their slots.
    std::span<Owned<ViewsHolder> const> Shown() const { return m_shown; }
    ViewsHolder* ShownAt(int slot) const;

    ViewsHolder& Show(Owned<ViewsHolder>, int slot);
    void MakeSpare(ViewsHolder const&);
    void Lift(ViewsHolder const&);

    // Empty when there is none.
    Owned<ViewsHolder> TakeSpare(Predicate const& suits);

    // A row stays active until this is called, since most are used again at once.
    void HideSpares();
    void ReclaimLifted(SceneObject& parent);

    // Their memory stays with the pool: it may be one of them that is ending the list.
    void RetireAll();

private:
    std::vector<Owned<ViewsHolder>> m_shown;
    std::vector<Owned<ViewsHolder>> m_spare;
    std::vector<Owned<ViewsHolder>> m_lifted;
};

}
