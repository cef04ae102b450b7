#include "engine/lists/RecyclingList.h"

#include "engine/base/Guards.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/layout/Instantiate.h"

// Which items of a list have a row, how large the rows are and where they lie.
namespace Trellis
{

namespace
{

constexpr double sliver = 0.01; // A row that shows no more than this is out of view, whatever rounding did to the position.
constexpr int fillingRounds = 8;

bool HasKeyboard(ViewsHolder const& row)
{
    auto const selected = Input::Selected();
    return selected && selected->IsWithin(row.Root());
}

float MeasureAlong(Axis axis, SceneObject& object, float breadth)
{
    return axis == Axis::Vertical ? object.MeasureHeight(breadth) : object.MeasureWidth();
}

}

Owned<ViewsHolder> RecyclingList::CreateRow(int index)
{
    return ViewsHolder::Create(InstantiateRow(), index);
}

float RecyclingList::MeasureRow(ViewsHolder& row)
{
    return MeasureAlong(ScrollAxis(), row.Root(), RowBreadth());
}

float RecyclingList::MeasureDefaultSize()
{
    return m_row.empty() ? 0 : MeasureLayout(m_row, RowBreadth());
}

Ref<SceneObject> RecyclingList::InstantiateRow()
{
    return Instantiate(m_row, &Content());
}

// Under an inactive parent the sample is never created or enabled.
float RecyclingList::MeasureLayout(std::string const& path, float breadth)
{
    auto const hidden = SceneObject::Create("Sample", &Content());
    Finally const destroy([&] { hidden->Destroy(); });
    hidden->SetActive(false);
    return MeasureAlong(ScrollAxis(), *Instantiate(path, hidden.Get()), breadth);
}

float RecyclingList::RowBreadth() const
{
    auto const size = Node().Size();
    return std::max(ScrollAxis() == Axis::Vertical ? size.X - m_padding.Horizontal() : size.Y - m_padding.Vertical(), 0.0f);
}

void RecyclingList::PlaceContent()
{
    if (!m_isInitialized || m_hasBrokenRowLayout)
        return;
    if (std::exchange(m_placedSize, Node().Size()) != Node().Size())
        TakeKnownSizes();
    Rebase();

    // Rows that were seen before keep their place, so one that enters at the start edge and proves larger than guessed grows outwards.
    // One in which somebody types stays that item's, however far the list scrolls on.
    auto const isOutOfView = [this](auto const& row) { return !IsInView(row.m_slot) && !HasKeyboard(row); };
    RecycleRows(isOutOfView);
    auto const first = std::ranges::find_if(VisibleRows(), [this](auto const& row) { return IsInView(row->m_slot); });
    auto const firstSlot = first == VisibleRows().end() ? m_geometry.SlotAt(Position()) : (*first)->m_slot;
    auto const anchor = std::exchange(m_anchor, std::nullopt).value_or(firstSlot);
    for (int round = 0; round < fillingRounds; ++round)
    {
        m_wasRowResized = false;
        try
        {
            FillViewport(anchor);
        }
        catch (LayoutError const& error)
        {
            // Every later frame would fail on the same row.
            m_hasBrokenRowLayout = true;
            Log::Error("{}", error.what());
            return;
        }
        if (IsDestroyed())
            return;
        if (!m_wasRowResized)
            break;
        RecycleRows(isOutOfView);
    }
    PlaceRows();
    m_rows.HideSpares();
}

bool RecyclingList::IsInView(int slot) const
{
    return m_geometry.EndOf(slot) > Position() + sliver && m_geometry.StartOf(slot) < Position() + ViewportSize() - sliver
        && KnownSize(m_geometry.ItemOf(slot)) != 0.0f;
}

// An input field that is being edited hands in its text while its row still stands for the same item.
void RecyclingList::RecycleRows(RowPool::Predicate const& leaves)
{
    WhilePlacingContent(
        [this, &leaves]
        {
            for (auto i = VisibleRows().size(); i-- > 0 && !IsDestroyed();)
            {
                Ref<ViewsHolder> const row = VisibleRows()[i];
                if (!leaves(*row))
                    continue;
                if (HasKeyboard(*row))
                    Input::Select(nullptr);
                OnBeforeRecycle(*row);
                m_rows.MakeSpare(*row);
            }
        });
}

// Works outwards from the anchor, so that each row is measured when the edge that it shares with its neighbour is final.
void RecyclingList::FillViewport(int anchor)
{
    auto const viewport = ViewportSize();
    auto const middle = std::clamp(anchor, m_geometry.SlotAt(Position()), m_geometry.SlotAt(Position() + std::max(viewport, 0.0f)) + 1);
    for (auto slot = middle - 1; !IsDestroyed() && m_geometry.HasSlot(slot) && m_geometry.StartOf(slot + 1) > Position(); --slot)
        ShowSlot(slot, anchor);
    for (auto slot = middle; !IsDestroyed() && m_geometry.HasSlot(slot) && m_geometry.StartOf(slot) < Position() + viewport; ++slot)
        ShowSlot(slot, anchor);
}

void RecyclingList::ShowSlot(int slot, int anchor)
{
    auto const index = m_geometry.ItemOf(slot);
    if (auto const size = KnownSize(index))
        Resize(index, *size, anchor);
    if (!IsInView(slot))
        return;

    auto* row = m_rows.ShownAt(slot);
    if (!row)
    {
        auto spare = m_rows.TakeSpare([this, index](auto const& candidate) { return IsRecyclable(candidate, index); });
        auto const isNew = !spare;
        if (spare && spare->m_itemIndex != index)
            spare->Root().NoteAppearance();
        row = &m_rows.Show(isNew ? CreateRow(index) : std::move(spare), slot);
        row->m_itemIndex = index;
        row->Root().Place({}, Oriented(ItemSize(index), RowBreadth()));
        if (isNew)
            RowCreated(*row);
        Bind(*row);
    }
    if (!IsDestroyed() && !KnownSize(index))
        Resize(index, MeasureRow(*row), anchor);
}

void RecyclingList::Bind(ViewsHolder& row)
{
    if (!IsDestroyed())
        BindRow(row);
    if (!IsDestroyed())
        RowBound(row);
}

void RecyclingList::Resize(int index, float size, int anchor)
{
    size = std::max(size, 0.0f);
    if (size == ItemSize(index))
        return;
    auto const anchorStart = m_geometry.StartOf(anchor);
    m_geometry.Resize(index, size);
    Rebase(m_geometry.StartOf(anchor) - anchorStart);
    m_wasRowResized = true;
}

// Known sizes may follow the viewport, as the pages of a pager do.
void RecyclingList::TakeKnownSizes()
{
    auto const anchor = m_geometry.SlotAt(Position() + sliver);
    auto const inset = m_geometry.StartOf(anchor) - Position();
    for (int index = 0; index < ItemCount(); ++index)
    {
        if (auto const size = KnownSize(index))
            m_geometry.Resize(index, *size);
    }
    Rebase(m_geometry.StartOf(anchor) - inset - Position());
}

// Each row is placed against the viewport: against the content, a float could not tell the pixels of a long list apart.
void RecyclingList::PlaceRows()
{
    auto const side = ScrollAxis() == Axis::Vertical ? m_padding.Left : m_padding.Top;
    auto const breadth = RowBreadth();
    for (auto const& row : VisibleRows())
    {
        auto const inset = static_cast<float>(m_geometry.StartOf(row->m_slot) - Position());
        row->Root().Place(Oriented(inset, side), Oriented(ItemSize(row->ItemIndex()), breadth));
    }
}

}
