/*
 * Measures and places children in a line, with one set of steps for both axes. Each measuring or
 * arranging pass collects the cells anew, gives them widths, and only then heights, because the
 * height of a child depends on its width. Along the axis, weighted children share what the others
 * leave; in a row, content that is still too wide then shrinks. Sizes in the cells leave out
 * margins, which Extent and Arrange add. The cells are shared by all these steps, so none of them
 * works before CollectCells.
 */
#include "engine/layout/Stack.h"

#include "engine/layout/ComponentRegistry.h"

namespace Trellis
{

TRELLIS_COMPONENT(Stack);
TRELLIS_COMPONENT(Column);
TRELLIS_COMPONENT(Row);

namespace
{

// Less excess than this is ignored, so rounding in the sums does not set off a shrink.
constexpr float tolerance = 0.01f;

Axis Across(Axis axis)
{
    return axis == Axis::Horizontal ? Axis::Vertical : Axis::Horizontal;
}

Vec2 Leading(Insets insets)
{
    return {insets.Left, insets.Top};
}

Vec2 Total(Insets insets)
{
    return {insets.Horizontal(), insets.Vertical()};
}

}

// Every child is asked for its own width here, weighted ones too, since there is no room to share
// yet.
std::optional<float> Stack::MeasureWidth()
{
    CollectCells();
    for (auto& cell : m_cells)
        cell.Size.X = cell.Child->MeasureWidth();
    return Extent(Axis::Horizontal) + Padding().Horizontal();
}

std::optional<float> Stack::MeasureHeight(float width)
{
    CollectCells();
    SizeWidths(width - Padding().Horizontal());
    for (auto& cell : m_cells)
        cell.Size.Y = cell.Child->MeasureHeight(cell.Size.X);
    return Extent(Axis::Vertical) + Padding().Vertical();
}

void Stack::Arrange()
{
    auto const room = Node().Size() - Total(Padding());
    CollectCells();
    SizeWidths(room.X);
    SizeHeights(room.Y);

    auto const across = Across(m_axis);
    // With 300 of room and an extent of 200, Center starts at 50 and End at 100. An extent of 320
    // makes the spare room -20, so End starts before the padding edge.
    auto position = OffsetFor(Justify(), room[m_axis] - Extent(m_axis));
    for (auto const& cell : m_cells)
    {
        auto const margin = cell.Child->Hints().Margin;
        auto const outer = cell.Size + Total(margin);
        Vec2 corner;
        corner[m_axis] = position;
        // A stretched child leaves no spare room here, unless a limit keeps it smaller; then it
        // lies in the middle.
        corner[across] = OffsetFor(OwnAlignment(*cell.Child).value_or(m_align), room[across] - outer[across]);
        cell.Child->Place(corner + Leading(Padding()) + Leading(margin), cell.Size);
        position += outer[m_axis] + m_spacing;
    }
}

void Stack::CollectCells()
{
    m_cells.clear();
    for (auto const& child : Node().Children())
    {
        if (TakesPart(*child))
            m_cells.push_back({.Child = child.get()});
    }
}

std::optional<Alignment> Stack::OwnAlignment(SceneObject const& child) const
{
    return m_axis == Axis::Vertical ? child.Hints().AlignX : child.Hints().AlignY;
}

bool Stack::Stretches(SceneObject const& child) const
{
    // An alignment of the child's own overrules the group, even when the child has a preferred
    // size.
    if (auto const own = OwnAlignment(child))
        return own == Alignment::Stretch;
    return m_align == Alignment::Stretch && !(m_axis == Axis::Vertical ? child.Hints().PreferredWidth : child.Hints().PreferredHeight);
}

void Stack::SizeWidths(float room)
{
    for (auto& cell : m_cells)
    {
        auto& child = *cell.Child;
        auto const& hints = child.Hints();
        auto const available = hints.Limit(Axis::Horizontal, room - hints.Margin.Horizontal());
        // A weighted child starts at 0, so that the spare length is counted without it. In a
        // column, a preferred width may go beyond the room, while mere content is cut to it.
        if (m_axis == Axis::Horizontal)
            cell.Size.X = hints.Weight > 0 ? 0 : child.MeasureWidth();
        else if (Stretches(child))
            cell.Size.X = available;
        else
            cell.Size.X = hints.PreferredWidth ? child.MeasureWidth() : std::min(child.MeasureWidth(), available);
    }
    if (m_axis != Axis::Horizontal)
        return;
    // Sharing comes first, since the limits of weighted children can use up more than the spare
    // length, and the content must then make up for it.
    ShareAmongWeighted(room);
    ShrinkWidestContent(room);
}

void Stack::SizeHeights(float room)
{
    for (auto& cell : m_cells)
    {
        auto const& hints = cell.Child->Hints();
        if (m_axis == Axis::Horizontal && Stretches(*cell.Child))
            cell.Size.Y = hints.Limit(Axis::Vertical, room - hints.Margin.Vertical());
        else
            cell.Size.Y = m_axis == Axis::Vertical && hints.Weight > 0 ? 0 : cell.Child->MeasureHeight(cell.Size.X);
    }
    if (m_axis == Axis::Vertical)
        ShareAmongWeighted(room);
}

// A child whose share breaks its limits takes the limit, and the others share anew.
void Stack::ShareAmongWeighted(float length)
{
    // The weighted cells must still be 0 along the axis here; only their margins and the spacing
    // count.
    auto spare = length - Extent(m_axis);
    auto weights = 0.0f;
    for (auto& cell : m_cells)
    {
        cell.IsSettled = cell.Child->Hints().Weight <= 0;
        weights += cell.IsSettled ? 0 : cell.Child->Hints().Weight;
    }

    for (size_t index = 0; index < m_cells.size();)
    {
        auto& cell = m_cells[index++];
        if (cell.IsSettled)
            continue;
        auto const& hints = cell.Child->Hints();
        // With 300 to spare, weights 1 and 2 and a limit of 150 on the second, the shares are 100
        // and 200. The second settles at 150, and the first gets 150 * 1 / 1 = 150 on the new
        // round.
        auto const share = spare * hints.Weight / weights;
        cell.Size[m_axis] = hints.Limit(m_axis, share);
        if (cell.Size[m_axis] == share)
            continue;
        cell.IsSettled = true;
        spare -= cell.Size[m_axis];
        weights -= hints.Weight;
        // Shares given out earlier are outdated now, so the round starts over. Each restart
        // settles one more cell, so the loop ends.
        index = 0;
    }
}

// A long title gives way, so that the badge behind it stays in the row.
void Stack::ShrinkWidestContent(float length)
{
    // Settled cells may not shrink, and a preferred width counts as settled from the start.
    for (auto& cell : m_cells)
        cell.IsSettled = cell.Child->Hints().PreferredWidth.has_value();
    for (auto excess = Extent(m_axis) - length; excess > tolerance; excess = Extent(m_axis) - length)
    {
        // The -1 ranks settled cells below the others, so a settled one on top means that nothing
        // is left to shrink.
        auto const widest = std::ranges::max_element(m_cells, {}, [](Cell const& cell) { return cell.IsSettled ? -1 : cell.Size.X; });
        if (widest == m_cells.end() || widest->IsSettled)
            return;
        // Widths of 200 and 80 in a room of 220 have an excess of 60. The first goes to 140, or to
        // 160 if that is its minimum, and the next turn takes the other 20 from the second.
        widest->Size.X = widest->Child->Hints().Limit(m_axis, widest->Size.X - excess);
        widest->IsSettled = true;
    }
}

float Stack::Extent(Axis axis) const
{
    auto extent = 0.0f;
    for (auto const& cell : m_cells)
    {
        auto const outer = cell.Size[axis] + Total(cell.Child->Hints().Margin)[axis];
        extent = axis == m_axis ? extent + outer : std::max(extent, outer);
    }
    // Spacing lies only between cells: three of 40 with a spacing of 5 make 120 + 10 = 130.
    // Without the check for empty, the unsigned size minus one would wrap round.
    return axis == m_axis && !m_cells.empty() ? extent + m_spacing * static_cast<float>(m_cells.size() - 1) : extent;
}

}
