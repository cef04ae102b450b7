/*
 * Puts a typed layer over an untyped list view. The base receives the adapter's events with rows
 * as SimpleListItemViewBase and passes them to two private virtuals; the template overrides these
 * as final, casts the row to TView and hands it to OnCreateView or OnUpdateView, which a concrete
 * list can override.
 */
#pragma once

#include "ui/UIBase.h"
#include "ui/controls/lists/SimpleListAdapter.h"
#include "ui/controls/lists/SimpleListViewParameter.h"

namespace Corvelle::UI
{

// Connects an adapter with what a SimpleListViewParameter asks for. It can be pulled when the adapter's object has a PullToRefresh.
class SimpleListViewBase : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // Empty when the layout has none.
    Ref<EmptyDataView> const& EmptyData() const { return m_emptyData; }

protected:
    virtual void Setup_OnItemRefreshed(int oldCount, int newCount);

    Ref<SimpleListAdapterBase> m_adapter;
    Callback<Callback<>> m_onEndReached;

private:
    virtual void OnViewCreated(SimpleListItemViewBase&) = 0;
    virtual void OnViewUpdated(SimpleListItemViewBase&) = 0;

    void ConnectAdapter();
    void SetUpEmptyData(std::optional<UI::EmptyData> const&);
    Task<> RefreshAsync(Ref<PullToRefresh>, float sign);

    OptionalRef<EmptyDataView> m_emptyData;
    std::function<Task<>(PullToRefreshDirection, CancellationToken)> m_onPullToRefresh;
    // True only when the layout has an empty-data view and the last usable parameter gave data for
    // it.
    bool m_showsEmptyData = false;
    bool m_isConnected = false;

    TRELLIS_DESCRIBE(SimpleListViewBase, m_adapter, m_emptyData);
};

template<class TItem, class TView = SimpleListItemView<TItem>>
class SimpleListView : public SimpleListViewBase
{
public:
    // Casting to a reference makes a mismatch throw std::bad_cast: the adapter must serve exactly
    // this item type.
    ISimpleListAdapter<TItem>& Adapter() const { return dynamic_cast<ISimpleListAdapter<TItem>&>(*m_adapter); }

protected:
    // The cast to UIBase reaches OnSetup even where TView hides it or makes it non-public. An
    // override that still wants the row set up must call this one.
    virtual void OnCreateView(TView& view) { static_cast<UIBase&>(view).OnSetup(Parameter()); }

    // The row already has its index and its item.
    virtual void OnUpdateView(TView&, TItem const&) {}

private:
    void OnViewCreated(SimpleListItemViewBase& view) final { OnCreateView(dynamic_cast<TView&>(view)); }

    void OnViewUpdated(SimpleListItemViewBase& view) final
    {
        // This cast is unchecked and relies on the dynamic_cast in OnViewCreated having accepted
        // the row. The index must lie within Items(); a negative one would become a huge size_t.
        OnUpdateView(static_cast<TView&>(view), Adapter().Items()[static_cast<size_t>(view.Index())]);
    }
};

template<class TItem>
using SimplePageListView = SimpleListView<TItem>;

}
