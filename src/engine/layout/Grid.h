#pragma once

#include "engine/layout/LayoutGroup.h"

namespace Trellis
{

// Children in cells of equal width, row after row. Justify places a row that leaves room.
class Grid final : public LayoutGroup
{
public:
    std::optional<float> MeasureWidth() override;
    std::optional<float> MeasureHeight(float width) override;
    void Arrange() override;

private:
    void CollectCells();
    float NaturalCellWidth() const;

    // Calls visit(children of the row, top, cell size) and returns the height of all rows.
    template<class Visit>
    float ForEachRow(float innerWidth, Visit);

    int m_columns = 0; // 0 for as many as fit.
    // A width of 0 shares the grid's among the columns; a height of 0 makes each row as high as its highest child.
    Vec2 m_cellSize;
    Vec2 m_spacing;
    std::vector<SceneObject*> m_cells;

    TRELLIS_DESCRIBE(Grid, m_columns, m_cellSize, m_spacing);
};

}
