/*
 * Compares two recorded pictures triangle by triangle and returns one rectangle that holds the
 * differences. Comparison first counts the vertices that agree at both ends of the lists; then
 * ChangedArea skips the triangles that agree at both ends and adds the bounds of differing ones
 * between. Two Triangles walkers find the batch that paints a triangle and keep their place
 * between calls, so asking for neighbours in turn is cheap. Both lists are held by reference and
 * must stay unchanged meanwhile.
 */
#include "engine/drawing/ChangedArea.h"

#include "engine/drawing/DrawList.h"
#include "engine/drawing/Texture.h"

#include <algorithm>
#include <cstring>
#include <tuple>
#include <utility>

namespace Trellis
{

namespace
{

// The triangles of a list in the order of drawing.
class Triangles
{
public:
    explicit Triangles(DrawList const& list)
        : m_list(list)
    {
    }

    size_t Count() const { return m_list.Indices.size() / 3; }
    uint32_t const* Corners(size_t triangle) const { return m_list.Indices.data() + triangle * 3; }
    std::vector<DrawVertex> const& Vertices() const { return m_list.Vertices; }

    // The search starts at the last one's, since neighbours mostly share a batch.
    Batch const& PainterOf(size_t triangle)
    {
        // The walk forward has no bound of its own, so the triangle must be below Count(). A batch
        // without indices is stepped over but still changes the depth: with 6 indices, then an
        // empty BeginGroup, then more shapes, triangle 2 has index 6, passes two batches and ends
        // at depth 1.
        auto const index = triangle * 3;
        while (index < m_list.Batches[m_batch].FirstIndex)
            m_groupDepth -= DepthChangeOf(--m_batch);
        while (index >= m_list.Batches[m_batch].FirstIndex + m_list.Batches[m_batch].IndexCount)
            m_groupDepth += DepthChangeOf(m_batch++);
        return m_list.Batches[m_batch];
    }

    // How many groups were open before the last painter.
    int GroupDepth() const { return m_groupDepth; }

private:
    int DepthChangeOf(size_t batch) const
    {
        auto const does = m_list.Batches[batch].Does;
        return does == Batch::Kind::BeginGroup ? 1 : does == Batch::Kind::EndGroup ? -1 : 0;
    }

    DrawList const& m_list;
    size_t m_batch = 0;
    int m_groupDepth = 0;
};

// Comparing vertices in blocks is several times quicker than one by one, and most of them are the same in most frames.
size_t CountSame(size_t most, auto const& areSame)
{
    size_t count = 0;
    for (auto const block : {size_t{64}, size_t{1}})
    {
        while (count + block <= most && areSame(count, block))
            count += block;
    }
    return count;
}

class Comparison
{
public:
    Comparison(DrawList const& before, DrawList const& after, uint64_t repaintCount)
        : m_before(before)
        , m_after(after)
        , m_repaintCount(repaintCount)
    {
        auto const most = std::min(before.Vertices.size(), after.Vertices.size());
        m_sameAtStart = CountSame(most,
            [&](size_t count, size_t block) { return AreSame(before.Vertices.data() + count, after.Vertices.data() + count, block); });
        auto const* const end = before.Vertices.data() + before.Vertices.size();
        auto const* const otherEnd = after.Vertices.data() + after.Vertices.size();
        // Leaving out what matched at the start keeps the two runs from overlapping in the shorter
        // list.
        m_sameAtEnd = CountSame(most - m_sameAtStart,
            [&](size_t count, size_t block) { return AreSame(end - count - block, otherEnd - count - block, block); });
    }

    Rect ChangedArea()
    {
        // What was inserted or removed shifts the rest, so the unchanged triangles are counted from both ends.
        auto const most = std::min(m_before.Count(), m_after.Count());
        size_t start = 0;
        while (start < most && AreAlike(start, start))
            ++start;
        // With 10 triangles before and 2 different ones inserted at 4, start and end become 4 and
        // otherEnd 6, so triangles 4 and 5 of the later list are what is left.
        auto end = m_before.Count();
        auto otherEnd = m_after.Count();
        while (std::min(end, otherEnd) > start && AreAlike(end - 1, otherEnd - 1))
        {
            --end;
            --otherEnd;
        }

        // The first and the last difference mostly lie far apart, so with them the area soon covers whole batches.
        if (start < end)
            Add(m_before, end - 1);
        if (start < otherEnd)
            Add(m_after, otherEnd - 1);
        auto const hasSameCount = end == otherEnd;
        for (auto triangle = start; triangle < std::max(end, otherEnd); ++triangle)
        {
            // A covered triangle cannot enlarge the area, so it is spared the comparison. With
            // unequal counts the same number no longer means the same triangle, and whatever is
            // not covered gets added.
            auto const isCovered = (triangle >= end || Covers(m_before, triangle)) && (triangle >= otherEnd || Covers(m_after, triangle));
            if (isCovered || (hasSameCount && AreAlike(triangle, triangle)))
                continue;
            if (triangle < end)
                Add(m_before, triangle);
            if (triangle < otherEnd)
                Add(m_after, triangle);
        }
        return Rect::FromCorners({std::floor(m_area.X), std::floor(m_area.Y)}, {std::ceil(m_area.Right()), std::ceil(m_area.Top())});
    }

private:
    static bool AreSame(DrawVertex const* some, DrawVertex const* others, size_t count)
    {
        return std::memcmp(some, others, count * sizeof(DrawVertex)) == 0;
    }

    bool AreAlike(size_t triangle, size_t other)
    {
        std::pair const painters{&m_before.PainterOf(triangle), &m_after.PainterOf(other)};
        // The verdict is kept until either batch changes. The group depth depends on the batch
        // alone, so it needs no new look either.
        if (std::exchange(m_painters, painters) != painters)
            Compare(*painters.first, *painters.second);
        auto const* const corners = m_before.Corners(triangle);
        auto const* const otherCorners = m_after.Corners(other);
        // A changed texture does not matter where PictureShare is 0. Reading it from the later
        // list is enough, as IsSame must hold too.
        return m_isPaintSame && (m_isPictureSame || m_after.Vertices()[otherCorners[0]].PictureShare == 0)
            && IsSame(corners[0], otherCorners[0]) && IsSame(corners[1], otherCorners[1]) && IsSame(corners[2], otherCorners[2]);
    }

    bool IsSame(size_t vertex, size_t other) const
    {
        auto const& vertices = m_before.Vertices();
        auto const& others = m_after.Vertices();
        // An insertion shifts the numbers: of 100 and 104 vertices, 90 and 94 both lie 10 from the
        // end, and match without reading bytes if m_sameAtEnd is at least 10.
        return (vertex == other && vertex < m_sameAtStart)
            || (vertices.size() - vertex == others.size() - other && vertices.size() - vertex <= m_sameAtEnd)
            || AreSame(&vertices[vertex], &others[other], 1);
    }

    void Compare(Batch const& before, Batch const& after)
    {
        auto const paint
            = [](Batch const& batch) { return std::tie(batch.Does, batch.PixelEffect, batch.Blend, batch.Stencil, batch.Clip); };
        // Equal batches at different group depths draw on different surfaces. An animated effect
        // changes the picture with equal data, so it counts as different.
        m_isPaintSame = paint(before) == paint(after) && m_before.GroupDepth() == m_after.GroupDepth() && !after.IsAnimated();
        m_isPictureSame = before.Picture == after.Picture && (!after.Picture || after.Picture->LastRepaint() <= m_repaintCount);
    }

    void Add(Triangles& triangles, size_t triangle)
    {
        auto const corner = [&](size_t index) { return triangles.Vertices()[triangles.Corners(triangle)[index]].Position; };
        auto const [a, b, c] = std::tuple(corner(0), corner(1), corner(2));
        auto const bounds = Rect::FromCorners(
            {std::min({a.X, b.X, c.X}), std::min({a.Y, b.Y, c.Y})}, {std::max({a.X, b.X, c.X}), std::max({a.Y, b.Y, c.Y})});
        auto const& clip = triangles.PainterOf(triangle).Clip.Bounds;
        auto const shown = bounds.Intersection(clip);
        if (shown.IsEmpty())
            return;
        m_area = m_area.IsEmpty() ? shown : m_area.Union(shown);

        // Drawing the rest of a clip costs less than finding out that it need not be drawn.
        auto const changed = m_area.Intersection(clip);
        // In a clip of 100 by 100, a changed part of 90 by 90 makes 8100, above the limit of 8000,
        // so the whole clip is taken. From then on Covers spares its other triangles.
        if (changed.Width * changed.Height > 0.8f * clip.Width * clip.Height)
            m_area = m_area.Union(clip);
    }

    bool Covers(Triangles& triangles, size_t triangle) const
    {
        auto const& clip = triangles.PainterOf(triangle).Clip.Bounds;
        return m_area.Intersection(clip) == clip;
    }

    Triangles m_before;
    Triangles m_after;
    uint64_t m_repaintCount;
    size_t m_sameAtStart = 0;
    size_t m_sameAtEnd = 0;
    std::pair<Batch const*, Batch const*> m_painters;
    bool m_isPaintSame = false;
    bool m_isPictureSame = false;
    Rect m_area;
};

}

Rect FindChangedArea(DrawList const& before, DrawList const& after, uint64_t repaintCount)
{
    // Another size or background can show where no triangle differs, so the full new picture
    // counts.
    if (before.Size != after.Size || before.Background != after.Background)
        return Rect::FromCorners({}, after.Size.ToVec2());
    return Comparison(before, after, repaintCount).ChangedArea();
}

}
