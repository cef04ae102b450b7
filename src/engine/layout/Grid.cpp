/*
 * Measures children and places them in rows of equally wide cells. MeasureHeight and Arrange share
 * ForEachRow, so both break the rows alike for the same width. Each pass gathers the cells anew in
 * m_cells, which NaturalCellWidth reads, so CollectCells has to come first.
 */
#include "engine/layout/Grid.h"

#include "engine/layout/ComponentRegistry.h"

namespace Trellis
{

TRELLIS_COMPONENT(Grid);

namespace
{

float LengthOf(size_t count, float size, float spacing)
{
    // Three cells of 100 with a spacing of 10 take 3 * 110 - 10 = 320. Without the test, no cells
    // would give minus one spacing.
    return count == 0 ? 0 : static_cast<float>(count) * (size + spacing) - spacing;
}

}

template<class Visit>
float Grid::ForEachRow(float innerWidth, Visit visit)
{
    CollectCells();
    auto columns = static_cast<float>(m_columns);
    auto width = m_cellSize.X;
    if (m_columns <= 0)
    {
        width = NaturalCellWidth();
        // An inner width of 320 with cells of 100 and a spacing of 10 gives 330.01 / 110, so 3
        // columns; the 0.01 keeps a rounding error from costing a column. The lower bounds prevent
        // a division by zero and a row of no cells, with which the loop below would never end.
        columns = std::max(1.0f, std::floor((innerWidth + m_spacing.X + 0.01f) / std::max(width + m_spacing.X, 1.0f)));
    }
    else if (width <= 0)
    {
        width = (innerWidth + m_spacing.X) / columns - m_spacing.X;
    }

    auto top = 0.0f;
    for (std::span rest(m_cells); !rest.empty();)
    {
        auto const row = rest.first(std::min(rest.size(), static_cast<size_t>(columns)));
        rest = rest.subspan(row.size());
        auto height = m_cellSize.Y;
        // With a fixed height this runs over an empty span, and no child is measured.
        for (auto* const child : m_cellSize.Y > 0 ? row.first(0) : row)
            height = std::max(height, child->MeasureHeight(width));
        visit(row, top, Vec2{width, height});
        top += height + (rest.empty() ? 0 : m_spacing.Y);
    }
    return top;
}

std::optional<float> Grid::MeasureWidth()
{
    CollectCells();
    return LengthOf(m_columns > 0 ? static_cast<size_t>(m_columns) : m_cells.size(), NaturalCellWidth(), m_spacing.X)
        + Padding().Horizontal();
}

std::optional<float> Grid::MeasureHeight(float width)
{
    return ForEachRow(width - Padding().Horizontal(), [](auto&&...) {}) + Padding().Vertical();
}

void Grid::Arrange()
{
    auto const innerWidth = Node().Size().X - Padding().Horizontal();
    ForEachRow(innerWidth,
        [&](std::span<SceneObject*> row, float top, Vec2 cellSize)
        {
            auto left = Padding().Left + OffsetFor(Justify(), innerWidth - LengthOf(row.size(), cellSize.X, m_spacing.X));
            for (auto* const child : row)
            {
                child->Place({left, Padding().Top + top}, cellSize);
                left += cellSize.X + m_spacing.X;
            }
        });
}

void Grid::CollectCells()
{
    m_cells.clear();
    for (auto const& child : Node().Children())
    {
        if (TakesPart(*child))
            m_cells.push_back(child.get());
    }
}

float Grid::NaturalCellWidth() const
{
    if (m_cellSize.X > 0)
        return m_cellSize.X;
    auto widest = 0.0f;
    for (auto* const child : m_cells)
        widest = std::max(widest, child->MeasureWidth());
    return widest;
}

}
