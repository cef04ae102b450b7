#include "engine/layout/Wrap.h"

#include "engine/layout/ComponentRegistry.h"

namespace Trellis
{

TRELLIS_COMPONENT(Wrap);

std::optional<float> Wrap::MeasureWidth()
{
    return BreakLines(LayoutHints::unlimited, Alignment::Start).X + Padding().Horizontal();
}

std::optional<float> Wrap::MeasureHeight(float width)
{
    return BreakLines(width - Padding().Horizontal(), Alignment::Start).Y + Padding().Vertical();
}

void Wrap::Arrange()
{
    BreakLines(Node().Size().X - Padding().Horizontal(), Justify());
    for (auto const& cell : m_cells)
        cell.Child->Place(cell.Corner + Vec2{Padding().Left, Padding().Top}, cell.Size);
}

Vec2 Wrap::BreakLines(float innerWidth, Alignment justify)
{
    constexpr float tolerance = 0.01f;
    m_cells.clear();
    for (auto const& child : Node().Children())
    {
        if (!TakesPart(*child))
            continue;
        auto const width = std::min(child->MeasureWidth(), innerWidth);
        m_cells.push_back({child.get(), {}, {width, child->MeasureHeight(width)}});
    }

    Vec2 whole;
    for (auto cell = m_cells.begin(); cell != m_cells.end();)
    {
        auto const first = cell;
        auto const top = first == m_cells.begin() ? 0 : whole.Y + m_spacing.Y;
        auto right = -m_spacing.X;
        for (; cell != m_cells.end() && (cell == first || right + m_spacing.X + cell->Size.X <= innerWidth + tolerance); ++cell)
        {
            cell->Corner = {right + m_spacing.X, top};
            right = cell->Corner.X + cell->Size.X;
            whole = {std::max(whole.X, right), std::max(whole.Y, top + cell->Size.Y)};
        }
        for (auto& placed : std::span(first, justify == Alignment::Start ? first : cell))
            placed.Corner.X += OffsetFor(justify, innerWidth - right);
    }
    return whole;
}

}
