#pragma once

#include "core/List.h"
#include "ui/controls/lists/SimpleListAdapterBase.h"
#include "ui/controls/lists/SimpleListItemView.h"

namespace Corvelle::UI
{

// A simple list as a screen sees it: by the type of its items, whatever its rows are.
template<class TItem>
class ISimpleListAdapter : public SimpleListAdapterBase
{
public:
    List<TItem> const& Items() const { return m_items; }

    // Takes the whole list each time. Rows come and go at the end alone and the visible ones are bound again, so appending a page keeps
    // the position and a fling. Before Init, and for the reference that Items gave, it does nothing.
    virtual void SetItems(List<TItem> const& items)
    {
        if (IsInitialized() && &items != &m_items)
            ReplaceItems(items.Count(), [&] { return std::exchange(m_items, items) != items; });
    }

private:
    void AssignItem(SimpleListItemViewBase& view, int index) final
    {
        dynamic_cast<SimpleListItemView<TItem>&>(view).ShowItem(m_items[static_cast<size_t>(index)]);
    }

    List<TItem> m_items;
};

// Its rows come from the attribute row, or else from the layout that the UI_VIEW of TView names. An alias makes it known to layouts:
//     using NovelListAdapter = SimpleListAdapter<Novel, NovelRow>;
//     TRELLIS_COMPONENT(NovelListAdapter);
template<class TItem, class TView = SimpleListItemView<TItem>>
class SimpleListAdapter : public ISimpleListAdapter<TItem>
{
private:
    std::string_view ViewLayout() const final
    {
        if constexpr (requires { DescribeView(ViewTag<TView>()); })
            return viewInfoOf<TView>.Path;
        else
            return {};
    }
};

template<class TItem>
using SimplePageListAdapter = SimpleListAdapter<TItem>;

}
