/*
 * Declares the shared line layout and its two directions, which differ only in the axis and the
 * default alignment they pass to Stack. Measuring and arranging both work on the member cells, so
 * they change the object and cannot run side by side on it.
 */
#pragma once

#include "engine/layout/LayoutGroup.h"

namespace Trellis
{

// Children one after the other along an axis.
class Stack : public LayoutGroup
{
public:
    float Spacing() const { return m_spacing; }
    void SetSpacing(float spacing) { Change(m_spacing, spacing); }

    std::optional<float> MeasureWidth() override;
    std::optional<float> MeasureHeight(float width) override;
    void Arrange() override;

protected:
    Stack(Axis axis, Alignment align)
        : m_axis(axis)
        , m_align(align)
    {
    }

private:
    struct Cell
    {
        SceneObject* Child = nullptr;
        Vec2 Size;
        // Means that the size is final in the step now running; sharing and shrinking each set it
        // afresh.
        bool IsSettled = false;
    };

    void CollectCells();
    std::optional<Alignment> OwnAlignment(SceneObject const& child) const;
    bool Stretches(SceneObject const& child) const;
    void SizeWidths(float room);
    void SizeHeights(float room);
    void ShareAmongWeighted(float length);
    void ShrinkWidestContent(float length);
    float Extent(Axis) const;

    // Left out of the described members below, so a layout cannot set it by name.
    Axis m_axis;
    Alignment m_align; // Across the axis. Stretch centres a child that has a size of its own.
    float m_spacing = 0;
    // Working data of one pass. The child pointers own nothing and must not be used after it.
    std::vector<Cell> m_cells;

    TRELLIS_DESCRIBE(Stack, m_align, m_spacing);
};

class Column final : public Stack
{
public:
    Column()
        : Stack(Axis::Vertical, Alignment::Stretch)
    {
    }
};

class Row final : public Stack
{
public:
    Row()
        : Stack(Axis::Horizontal, Alignment::Center)
    {
    }
};

}
