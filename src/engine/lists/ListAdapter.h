#pragma once

#include "engine/lists/RecyclingList.h"

#include <ranges>

namespace Trellis
{

// The base of a list whose rows all come from the row layout and have one class of holder. Base may be Pager.
template<std::derived_from<ViewsHolder> Holder, std::derived_from<RecyclingList> Base = RecyclingList>
class ListAdapter : public Base
{
public:
    auto VisibleHolders() const
    {
        return this->VisibleRows() | std::views::transform([](auto const& row) -> Holder& { return static_cast<Holder&>(*row); });
    }

    // Null when there is none.
    Holder* VisibleHolder(int index) const { return static_cast<Holder*>(this->VisibleRow(index)); }
    Holder* MiddleHolder() const { return static_cast<Holder*>(this->RowNearest()); }

protected:
    virtual void OnViewsHolderCreated(Holder&) {}
    virtual void UpdateViewsHolder(Holder&) = 0;

private:
    Owned<ViewsHolder> CreateRow(int index) final
    {
        auto holder = ViewsHolder::Create<Holder>(this->InstantiateRow(), index);
        OnViewsHolderCreated(*holder);
        return holder;
    }

    void BindRow(ViewsHolder& row) final { UpdateViewsHolder(static_cast<Holder&>(row)); }
};

}
