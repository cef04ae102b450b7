#pragma once

#include "core/Namespaces.h"
#include "engine/lists/RecyclingList.h"
#include "engine/tasks/Task.h"
#include <concepts>

namespace Corvelle::UI
{

class SimpleListItemViewBase;

// All of a simple list that does not depend on the type of its items. Its rows are, in order: top padding, top loading, the items, bottom
// loading, bottom padding. The members of RecyclingList count all of these; RowOfItem converts.
class SimpleListAdapterBase : public RecyclingList
{
public:
    // A frame after the list came near its end, with the callback that lets it report again. Another list does that too. Until either, the
    // bottom loading row shows.
    Signal<Callback<>> OnEndReached;

    // With the former and the new number of items.
    Signal<int, int> OnItemRefreshed;

    // Once for each row of data, and each time one was given an item.
    Signal<SimpleListItemViewBase&> ViewCreated;
    Signal<SimpleListItemViewBase&> ViewUpdated;

    void Init(std::optional<Insets> contentPadding = std::nullopt);

    int RowOfItem(int index) const { return index + ExtraRows(); }

    void SetTopLoading(bool isActive);
    void SetBottomLoading(bool isActive);

    // A change of order moves nothing. Without this form the flag would be taken for a position, and false is the end of the list.
    void SetNormalizedPosition(std::same_as<bool> auto /*isChangedOrder*/) {}
    using RecyclingList::SetNormalizedPosition;

    // 0 in a list without padding rows.
    float TopPaddingItemSize() const { return m_topPadding; }
    void SetTopPaddingItemSize(float);
    float BottomPaddingItemSize() const { return m_bottomPadding; }
    void SetBottomPaddingItemSize(float);

    // Leaves so much room below a short list that it fills the viewport under a header.
    virtual void SetBottomPadding(int itemCount, float headerHeight);

    // The height that new items pass to SetBottomPadding. A StickyHeader sets it.
    void SetHeaderHeight(float);

    void OnScroll(PointerEvent&) override;

protected:
    // The items are stored in the middle of the change, so that no row is ever bound to an index that they lack. Storing tells
    // whether they are another list than before.
    void ReplaceItems(int count, std::function<bool()> const& store);

    virtual std::string_view ViewLayout() const = 0;
    virtual void AssignItem(SimpleListItemViewBase&, int index) = 0;

    void OnViewportResized() override;

private:
    enum class ItemHolderType
    {
        Item,
        Padding,
        Loading,
    };

    struct ViewHolder;

    Owned<ViewsHolder> CreateRow(int row) final;
    void BindRow(ViewsHolder&) final;
    bool IsRecyclable(ViewsHolder const&, int row) const final;
    void OnBeforeRecycle(ViewsHolder&) final;
    std::optional<float> KnownSize(int row) const final;

    int ExtraRows() const { return (m_usePaddingItem ? 1 : 0) + (m_useLoadingItem ? 1 : 0); } // At each end.
    int LastRow() const { return m_itemCount + 2 * ExtraRows() - 1; }
    ItemHolderType TypeOf(int row) const;

    void OnPositionChanged();
    void ReportEndIfNear();
    Task<> ReportEndAsync();
    void StopAwaitingPage();

    bool m_usePaddingItem = false;
    bool m_useLoadingItem = false;
    float m_onEndReachedThreshold = -1;

    int m_itemCount = 0;
    float m_topPadding = 0;
    float m_bottomPadding = 0;
    float m_headerHeight = 0;
    bool m_isTopLoading = false;
    bool m_isBottomLoading = false;

    double m_lastPosition = 0;
    int m_lastReport = 0; // A completion that belongs to an earlier report counts for nothing.
    bool m_isReportDue = false;
    bool m_awaitsPage = false;

    TRELLIS_DESCRIBE(SimpleListAdapterBase, m_usePaddingItem, m_useLoadingItem, m_onEndReachedThreshold);
};

}
