#pragma once

#include "engine/layout/LayoutGroup.h"

namespace Trellis
{

// Children in their own sizes side by side, like words: one that does not fit begins the next line. Justify places each line.
class Wrap final : public LayoutGroup
{
public:
    std::optional<float> MeasureWidth() override;
    std::optional<float> MeasureHeight(float width) override;
    void Arrange() override;

private:
    struct Cell
    {
        SceneObject* Child = nullptr;
        Vec2 Corner;
        Vec2 Size;
    };

    // Fills the cells, and returns the size that all lines take.
    Vec2 BreakLines(float innerWidth, Alignment);

    Vec2 m_spacing;
    std::vector<Cell> m_cells;

    TRELLIS_DESCRIBE(Wrap, m_spacing);
};

}
