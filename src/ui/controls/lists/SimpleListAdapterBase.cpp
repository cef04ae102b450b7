#include "ui/controls/lists/SimpleListAdapterBase.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/tasks/Frame.h"
#include "ui/controls/lists/SimpleListItemView.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(SimpleListAdapterBase);

namespace
{

constexpr float loadingRowSize = 144;
constexpr std::string_view loadingLayout = "Screens/Common/List/LoadingItem";

}

struct SimpleListAdapterBase::ViewHolder final : ViewsHolder
{
    ItemHolderType Type = ItemHolderType::Item;
    Ref<SimpleListItemViewBase> View;
};

void SimpleListAdapterBase::Init(std::optional<Insets> contentPadding)
{
    if (IsInitialized())
        return;
    if (RowLayout().empty())
        SetRowLayout(std::string(ViewLayout()));
    if (contentPadding)
        SetPadding(*contentPadding);
    if (m_onEndReachedThreshold >= 0)
        SetAlwaysStretches(true); // A list that fits must still be able to ask again for a page that failed.
    PositionChanged.Connect(this, [this](double) { OnPositionChanged(); });
    ResetItems(LastRow() + 1);
}

void SimpleListAdapterBase::SetTopLoading(bool isActive)
{
    if (m_useLoadingItem && std::exchange(m_isTopLoading, isActive) != isActive)
        RemeasureItem(RowOfItem(-1));
}

void SimpleListAdapterBase::SetBottomLoading(bool isActive)
{
    if (m_useLoadingItem && std::exchange(m_isBottomLoading, isActive) != isActive)
        RemeasureItem(RowOfItem(m_itemCount));
}

void SimpleListAdapterBase::SetTopPaddingItemSize(float size)
{
    if (m_usePaddingItem && std::exchange(m_topPadding, size) != size)
        RemeasureItem(0);
}

void SimpleListAdapterBase::SetBottomPaddingItemSize(float size)
{
    if (m_usePaddingItem && std::exchange(m_bottomPadding, size) != size)
        RemeasureItem(LastRow());
}

void SimpleListAdapterBase::SetBottomPadding(int itemCount, float headerHeight)
{
    auto const count = static_cast<float>(itemCount);
    auto const rest = ViewportSize() - (Spacing() * (count + 1) + DefaultItemSize() * count + headerHeight + Padding().Vertical());
    SetBottomPaddingItemSize(itemCount == 0 ? Padding().Bottom : std::max(Padding().Bottom, std::nearbyint(rest)));
}

void SimpleListAdapterBase::SetHeaderHeight(float height)
{
    if (std::exchange(m_headerHeight, height) != height && IsInitialized())
        SetBottomPadding(m_itemCount, height);
}

// The padding grows before rows go and shrinks after rows came, so the content is never too short for its position in between.
void SimpleListAdapterBase::ReplaceItems(int count, std::function<bool()> const& store)
{
    auto const oldCount = m_itemCount;
    if (count != oldCount && IsPlacingContent())
        throw InvalidOperation("the number of items cannot change while a list binds its rows");
    if (count < oldCount)
        SetBottomPadding(count, m_headerHeight);
    if (count != oldCount && (NormalizedPosition() <= 0 || NormalizedPosition() >= 1))
        StopMovement();

    auto const isAnotherList = store();
    m_itemCount = count;
    if (count < oldCount)
        RemoveItems(RowOfItem(count), oldCount - count);
    else if (count > oldCount)
        InsertItems(RowOfItem(oldCount), count - oldCount);
    RebindItems(RowOfItem(0), std::min(count, oldCount));

    if (count >= oldCount)
        SetBottomPadding(count, m_headerHeight);
    if (isAnotherList)
        StopAwaitingPage();
    if (count != oldCount)
        ReportEndIfNear();
    OnItemRefreshed(oldCount, count);
}

void SimpleListAdapterBase::OnViewportResized()
{
    SetBottomPadding(m_itemCount, m_headerHeight);
    ReportEndIfNear();
}

Owned<ViewsHolder> SimpleListAdapterBase::CreateRow(int row)
{
    auto const type = TypeOf(row);
    auto const root = type == ItemHolderType::Item ? InstantiateRow()
        : type == ItemHolderType::Loading          ? Instantiate(loadingLayout, &Content())
                                                   : SceneObject::Create("Padding", &Content());
    auto holder = ViewsHolder::Create<ViewHolder>(root, row);
    holder->Type = type;
    if (type == ItemHolderType::Item)
    {
        holder->View = root->Find<SimpleListItemViewBase>();
        if (!holder->View)
            throw LayoutError(RowLayout() + ".xml: the root is no row of a simple list");
        ViewCreated(*holder->View);
        holder->View->SetState(SimpleListItemViewState::Created);
    }
    return holder;
}

void SimpleListAdapterBase::BindRow(ViewsHolder& holder)
{
    auto const view = static_cast<ViewHolder&>(holder).View;
    if (!view)
        return;
    auto const index = holder.ItemIndex() - ExtraRows();
    view->SetIndex(index);
    AssignItem(*view, index);
    ViewUpdated(*view);
    view->SetState(SimpleListItemViewState::Appeared);
}

bool SimpleListAdapterBase::IsRecyclable(ViewsHolder const& holder, int row) const
{
    return static_cast<ViewHolder const&>(holder).Type == TypeOf(row);
}

void SimpleListAdapterBase::OnBeforeRecycle(ViewsHolder& holder)
{
    if (auto const view = static_cast<ViewHolder&>(holder).View)
        view->SetState(SimpleListItemViewState::Disappeared);
}

std::optional<float> SimpleListAdapterBase::KnownSize(int row) const
{
    auto const isAtTop = row < ExtraRows();
    switch (TypeOf(row))
    {
    case ItemHolderType::Padding: return isAtTop ? m_topPadding : m_bottomPadding;
    case ItemHolderType::Loading: return (isAtTop ? m_isTopLoading : m_isBottomLoading || m_awaitsPage) ? loadingRowSize : 0;
    case ItemHolderType::Item: break;
    }
    return std::nullopt;
}

SimpleListAdapterBase::ItemHolderType SimpleListAdapterBase::TypeOf(int row) const
{
    if (row >= RowOfItem(0) && row < RowOfItem(m_itemCount))
        return ItemHolderType::Item;
    return m_usePaddingItem && (row == 0 || row == LastRow()) ? ItemHolderType::Padding : ItemHolderType::Loading;
}

// Only a move towards the end counts: the loading row that goes after a failed page would else ask for that page again, without end.
void SimpleListAdapterBase::OnPositionChanged()
{
    if (std::exchange(m_lastPosition, Position()) < Position())
        ReportEndIfNear();
}

// The wheel stretches no end, so there its turn has to stand for the move. Notches that follow closely on each other count as one.
void SimpleListAdapterBase::OnScroll(PointerEvent& event)
{
    auto const wasTurning = Motion().WheelDirection() > 0;
    RecyclingList::OnScroll(event);
    if (!wasTurning && Motion().WheelDirection() > 0)
        ReportEndIfNear();
}

void SimpleListAdapterBase::ReportEndIfNear()
{
    auto const isNear = m_itemCount > 0 && std::max(DistanceToEnd(), 0.0) <= m_onEndReachedThreshold;
    if (isNear && !m_isReportDue && !m_awaitsPage && OnEndReached.HasListeners())
        Run(ReportEndAsync());
}

Task<> SimpleListAdapterBase::ReportEndAsync()
{
    m_isReportDue = true;
    co_await Frame::Next(DestroyToken());
    m_isReportDue = false;

    m_awaitsPage = true;
    OnEndReached({this, [this, report = ++m_lastReport]
        {
            if (report == m_lastReport)
                StopAwaitingPage();
        }});

    // Not before the call: a row that came and went for a refused request would swallow the stretch at the end of the list.
    if (m_useLoadingItem && !IsDestroyed())
        RemeasureItem(RowOfItem(m_itemCount));
}

void SimpleListAdapterBase::StopAwaitingPage()
{
    if (std::exchange(m_awaitsPage, false) && m_useLoadingItem)
        RemeasureItem(RowOfItem(m_itemCount));
}

}
