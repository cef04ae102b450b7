#include "workshop/editor/list/EpisodeScriptEditorScrollAdapter.h"

#include "core/Vibration.h"
#include "engine/base/Guards.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "ui/UIScene.h"
#include "workshop/editor/list/EpisodeScriptItem.h"
#include "workshop/editor/list/EpisodeScriptValueField.h"
#include "workshop/editor/script/ScriptStore.h"
#include "workshop/editor/script/WorkShopEpisodeScriptPresenter.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(EpisodeScriptEditorScrollAdapter);

namespace
{

constexpr int liftVibrationMilliseconds = 100;
constexpr float trembling = 16; // A pointer that has not come this far is resting.
constexpr float dropMargin = 16;
constexpr double doubleTapSeconds = 0.5;

}

void EpisodeScriptScrollItemViewsHolder::CollectViews()
{
    m_view = Root().Find<EpisodeScriptItem>();
}

void EpisodeScriptEditorScrollAdapter::OnSetup(Ref<WorkShopEpisodeScriptPresenter> presenter)
{
    m_presenter = std::move(presenter);
    auto& document = Document();
    document.Inserted.Connect(this, [this](int index) { OnInserted(index); });
    document.Removed.Connect(this, [this](int index) { OnRemoved(index); });
    document.Changed.Connect(this, [this](int) { RefreshScripts(); });
    document.Restored.Connect(this, [this](int index) { ForceRebuildLayout(index); });
    document.Reloaded.Connect(this, [this] { ResetScripts(); });
    m_presenter->Store().WillWriteDraft.Connect(this,
        [this]
        {
            if (auto const* const row = EditedRow())
                row->View().Field().Commit();
        });
}

void EpisodeScriptEditorScrollAdapter::ForceRebuildLayout(int scrollToIndex)
{
    m_scrollTarget = std::max(Document().CursorIndex(), scrollToIndex);
}

void EpisodeScriptEditorScrollAdapter::FinishEditing()
{
    Input::Select(nullptr);
    if (m_dragger)
        OnDroppedItem();
}

void EpisodeScriptEditorScrollAdapter::OnViewsHolderCreated(Holder& holder)
{
    holder.View().Bind(
        m_presenter, {this, [this, &holder] { OnPrepareToDragItem(holder); }}, {this, [this](int index) { OnDeleteItem(index); }});
    holder.View().Field().Typed.Connect(this, [this] { m_hasTyped = true; });
}

void EpisodeScriptEditorScrollAdapter::UpdateViewsHolder(Holder& holder)
{
    auto const index = m_dragger ? m_dragger->Order.DocumentIndex(holder.ItemIndex()) : holder.ItemIndex();
    if (index < 0)
        holder.View().ShowPlaceholder(m_dragger->Height);
    else
        holder.View().UpdateUI(index);
}

// The release goes to the field or button that was pressed, so the list looks at the pointer itself. A pointer that rests at an edge
// sends no events either.
void EpisodeScriptEditorScrollAdapter::Update()
{
    RecyclingList::Update();
    if (!m_dragger)
        return;
    OnDraggingItem();
    if (!Input::IsPointerDown())
        OnDroppedItem();
}

void EpisodeScriptEditorScrollAdapter::LateUpdate()
{
    if (std::exchange(m_needsRefresh, false))
        RebindItems();
    RecyclingList::LateUpdate();
    if (auto const row = std::exchange(m_newRow, std::nullopt); row && !m_scrollTarget && SignedVisibility(*row) != 0)
        m_scrollTarget = row;
    if (auto const index = std::exchange(m_scrollTarget, std::nullopt); index >= 1 && !m_dragger)
        SmoothScrollTo(*index, SMOOTH_SCROLL_DURATION, SCROLL_ITEM_OFFSET, SCROLL_ITEM_PIVOT);
    KeepEditedRowInView();
}

ScriptDocument& EpisodeScriptEditorScrollAdapter::Document() const
{
    return m_presenter->Document();
}

// The boxes of the rows below depend on the lines above them, hence the refresh.
void EpisodeScriptEditorScrollAdapter::OnInserted(int index)
{
    if (m_isDropping)
        return;
    if (m_dragger)
        ResetScripts();
    else
        InsertItems(index, 1);
    RefreshScripts();
    if (auto const cursor = Document().CursorIndex(); cursor != index)
        m_newRow = cursor == index + 1 ? cursor : index;
}

void EpisodeScriptEditorScrollAdapter::OnRemoved(int index)
{
    if (m_isDropping)
        return;
    if (m_dragger)
        ResetScripts();
    else
        RemoveItems(index, 1);
    RefreshScripts();
}

// The second half of a double tap hits the row that has moved up, and the undo holds one line alone.
void EpisodeScriptEditorScrollAdapter::OnDeleteItem(int index)
{
    if (m_deletedAt && Time::UnscaledElapsed() - *m_deletedAt < doubleTapSeconds)
        return;
    m_deletedAt = Time::UnscaledElapsed();
    Document().Remove(index);
}

void EpisodeScriptEditorScrollAdapter::ResetScripts()
{
    if (auto const hand = std::exchange(m_dragger, std::nullopt))
        hand->Row->View().SetLifted(false);
    ResetItems(Document().Count());
}

EpisodeScriptScrollItemViewsHolder* EpisodeScriptEditorScrollAdapter::EditedRow() const
{
    for (auto& row : VisibleHolders())
    {
        if (row.View().Field().IsEditing())
            return &row;
    }
    return nullptr;
}

// Only when the author types or the keyboard rises: they may still scroll away from it.
void EpisodeScriptEditorScrollAdapter::KeepEditedRowInView()
{
    auto const* const row = EditedRow();
    auto const extent = row ? Vec2{ItemSize(row->ItemIndex()), ViewportSize()} : Vec2();
    auto const hasTyped = std::exchange(m_hasTyped, false);
    if ((std::exchange(m_editedExtent, extent) == extent && !hasTyped) || !row)
        return;
    Rebase();
    if (hasTyped)
        StopMovement();
    auto const outside = SignedVisibility(row->ItemIndex());
    ScrollBy(hasTyped && extent.X < extent.Y ? outside : std::max(outside, 0.0));
}

float EpisodeScriptEditorScrollAdapter::DepthOf(float worldY) const
{
    return Node().LocalRect().Top() - Node().WorldToLocal({0, worldY}).Y;
}

float EpisodeScriptEditorScrollAdapter::TopOf(ViewsHolder const& row) const
{
    return DepthOf(row.Root().WorldRect().Top());
}

void EpisodeScriptEditorScrollAdapter::OnPointerClick(PointerEvent& event)
{
    if (!m_presenter || m_dragger || event.PressedObject.Get() != &Node() || VisibleRows().empty())
        return;
    auto const from = Document().CursorIndex();
    if (from < 0)
    {
        Log::Error("커서가 스크롤 아이템 리스트에 포함되어 있지 않습니다.");
        return;
    }
    if (auto const target = CursorTargetAt(event.Position); target != from)
        Document().MoveTo(from, target);
}

ViewsHolder const& EpisodeScriptEditorScrollAdapter::GetClosestViewHolderAtScreenPoint(Vec2 point) const
{
    auto const rows = VisibleRows();
    return **std::ranges::min_element(rows, {}, [&](auto const& row) { return std::abs(row->Root().WorldRect().Top() - point.Y); });
}

// The cursor goes above the row whose upper edge is nearest, and below the last one for a tap further down than that.
int EpisodeScriptEditorScrollAdapter::CursorTargetAt(Vec2 point) const
{
    auto const& nearest = GetClosestViewHolderAtScreenPoint(point);
    auto const index = nearest.ItemIndex();
    auto const isBelowLast = index == VisibleRows().back()->ItemIndex() && TopOf(nearest) < DepthOf(point.Y);
    return index <= Document().CursorIndex() || isBelowLast ? index : index - 1;
}

void EpisodeScriptEditorScrollAdapter::OnPrepareToDragItem(Holder& holder)
{
    auto const index = holder.ItemIndex();
    if (m_dragger || VisibleHolder(index) != &holder || index < 1)
        return;
    Input::Select(nullptr);
    StopMovement();
    holder.View().UpdateUI(index);

    auto const top = TopOf(holder);
    auto const cursor = Document().CursorIndex();
    m_dragger = Hand{Dragger(Document(), index), &holder, ItemSize(index), holder.Root().WorldPosition(), Input::PointerPosition().Y};
    holder.Root().SetParentKeepingWorldPose(&Node().FindUp<UIScene>()->Node());
    holder.View().SetLifted(true);

    // The list is one or two rows short in between, so it never asks for one that the new order lacks.
    auto const gap = m_dragger->Order.PlaceholderIndex();
    TakeOut(index);
    if (cursor != index)
        RemoveItems(cursor < index ? cursor : cursor - 1, 1);
    InsertItems(gap, 1);
    RebindItems();
    ScrollTo(gap, top / ViewportSize());
    Vibration::Vibrate(liftVibrationMilliseconds);
}

void EpisodeScriptEditorScrollAdapter::OnDraggingItem()
{
    auto& hand = *m_dragger;
    auto const viewport = Node().WorldRect();
    auto const pointer = std::clamp(Input::PointerPosition().Y, viewport.Y, viewport.Top());
    hand.Row->Root().SetWorldPosition({hand.RowStart.X, hand.RowStart.Y + pointer - hand.PointerStart, hand.RowStart.Z});
    hand.HasMoved |= std::abs(DepthOf(pointer) - DepthOf(hand.PointerStart)) >= trembling;
    if (hand.Order.IsDragging())
        ScrollAtEdges(DepthOf(pointer));
    if (hand.HasMoved)
        InsertPlaceholderAtNewIndex(PlaceholderTarget());
}

void EpisodeScriptEditorScrollAdapter::ScrollAtEdges(float pointerDepth)
{
    auto const zone = m_scrollParam.MinDistFromEdgeToBeginScroll01;
    auto const place = pointerDepth / ViewportSize();
    auto const urge = (place - std::clamp(place, zone, 1 - zone)) / zone;
    if (urge != 0 && ContentSize() >= ViewportSize())
        ScrollBy(urge * m_scrollParam.MaxScrollSpeedOnBoundary * Time::Delta());
}

// The gap passes a row when the leading edge of the lifted one passes that row's middle. The row then lies behind the trailing edge,
// whatever the two heights are, so the gap cannot flicker.
int EpisodeScriptEditorScrollAdapter::PlaceholderTarget() const
{
    auto const top = TopOf(*m_dragger->Row);
    auto const gap = m_dragger->Order.PlaceholderIndex();
    auto target = gap;
    for (auto const& row : VisibleRows())
    {
        auto const index = row->ItemIndex();
        auto const middle = TopOf(*row) + ItemSize(index) / 2;
        if (index > gap && top + m_dragger->Height > middle)
            target = index;
        else if (index < gap && top < middle)
            target = std::min(target, std::max(index, 1));
    }
    return target;
}

void EpisodeScriptEditorScrollAdapter::InsertPlaceholderAtNewIndex(int index)
{
    auto const gap = m_dragger->Order.PlaceholderIndex();
    if (index == gap)
        return;
    m_dragger->Order.MovePlaceholder(index);
    RebindItems(std::min(gap, index), std::abs(index - gap) + 1);
}

void EpisodeScriptEditorScrollAdapter::OnDroppedItem()
{
    auto const* const gap = VisibleRow(m_dragger->Order.PlaceholderIndex());
    auto const top = TopOf(gap ? *gap : *m_dragger->Row);
    auto const dropping = Hold(m_isDropping);
    auto const index = m_dragger->Order.Drop(Document());
    ResetScripts();
    ScrollTo(index, top / ViewportSize());
    if (auto const outside = SignedVisibility(index, dropMargin); outside != 0)
        SmoothScrollTo(index, SMOOTH_SCROLL_DURATION, 0.5f, outside < 0 ? SCROLL_ITEM_PIVOT : 1 - SCROLL_ITEM_PIVOT);
}

}
