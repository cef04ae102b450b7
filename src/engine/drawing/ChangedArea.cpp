#include "engine/drawing/ChangedArea.h"

#include "engine/drawing/DrawList.h"
#include "engine/drawing/Texture.h"

#include <algorithm>
#include <cstring>
#include <functional>
#include <tuple>
#include <utility>

namespace Trellis
{

namespace
{

struct Triangle
{
    Batch const* Painter = nullptr;
    std::array<DrawVertex const*, 3> Corners;
};

std::vector<Triangle> TrianglesOf(DrawList const& list)
{
    std::vector<Triangle> triangles;
    triangles.reserve(list.Indices.size() / 3);
    for (auto const& batch : list.Batches)
    {
        for (auto index = batch.FirstIndex; index < batch.FirstIndex + batch.IndexCount; index += 3)
        {
            auto const corner = [&](size_t offset) { return &list.Vertices[list.Indices[index + offset]]; };
            triangles.push_back({&batch, {corner(0), corner(1), corner(2)}});
        }
    }
    return triangles;
}

// Remembers how the last two batches compare, since their triangles follow each other.
class Comparison
{
public:
    explicit Comparison(uint64_t repaintCount)
        : m_repaintCount(repaintCount)
    {
    }

    bool operator()(Triangle const& before, Triangle const& after)
    {
        std::pair const painters{before.Painter, after.Painter};
        if (std::exchange(m_painters, painters) != painters)
            Compare(*before.Painter, *after.Painter);
        auto const showsPicture = after.Corners[0]->PictureShare > 0;
        return m_isPaintSame && (m_isPictureSame || !showsPicture)
            && std::ranges::equal(before.Corners, after.Corners,
                [](auto const* one, auto const* other) { return std::memcmp(one, other, sizeof(DrawVertex)) == 0; });
    }

private:
    void Compare(Batch const& before, Batch const& after)
    {
        auto const paint
            = [](Batch const& batch) { return std::tie(batch.Does, batch.PixelEffect, batch.Blend, batch.Stencil, batch.Clip); };
        m_isPaintSame = paint(before) == paint(after) && !after.IsAnimated();
        m_isPictureSame = before.Picture == after.Picture && (!after.Picture || after.Picture->LastRepaint() <= m_repaintCount);
    }

    uint64_t m_repaintCount;
    std::pair<Batch const*, Batch const*> m_painters;
    bool m_isPaintSame = false;
    bool m_isPictureSame = false;
};

class Area
{
public:
    void Add(Triangle const& triangle)
    {
        auto const [a, b, c] = triangle.Corners;
        auto const bounds = Rect::FromCorners(
            {std::min({a->Position.X, b->Position.X, c->Position.X}), std::min({a->Position.Y, b->Position.Y, c->Position.Y})},
            {std::max({a->Position.X, b->Position.X, c->Position.X}), std::max({a->Position.Y, b->Position.Y, c->Position.Y})});
        auto const shown = bounds.Intersection(triangle.Painter->Clip.Bounds);
        if (!shown.IsEmpty())
            m_bounds = m_bounds.IsEmpty() ? shown : m_bounds.Union(shown);
    }

    Rect InWholePixels() const
    {
        return Rect::FromCorners(
            {std::floor(m_bounds.X), std::floor(m_bounds.Y)}, {std::ceil(m_bounds.Right()), std::ceil(m_bounds.Top())});
    }

private:
    Rect m_bounds;
};

}

Rect FindChangedArea(DrawList const& before, DrawList const& after, uint64_t repaintCount)
{
    if (before.Size != after.Size || before.Background != after.Background)
        return Rect::FromCorners({}, after.Size.ToVec2());

    // What was inserted or removed shifts the rest, so the unchanged triangles are counted from both ends.
    auto const old = TrianglesOf(before);
    auto const current = TrianglesOf(after);
    Comparison areAlike(repaintCount);
    auto const [oldStart, currentStart] = std::ranges::mismatch(old, current, std::ref(areAlike));
    auto oldEnd = old.end();
    auto currentEnd = current.end();
    while (oldEnd != oldStart && currentEnd != currentStart && areAlike(oldEnd[-1], currentEnd[-1]))
    {
        --oldEnd;
        --currentEnd;
    }

    Area area;
    auto const hasSameCount = oldEnd - oldStart == currentEnd - currentStart;
    for (auto one = oldStart, other = currentStart; hasSameCount && one != oldEnd; ++one, ++other)
    {
        if (areAlike(*one, *other))
            continue;
        area.Add(*one);
        area.Add(*other);
    }
    if (!hasSameCount)
    {
        std::for_each(oldStart, oldEnd, [&](auto const& triangle) { area.Add(triangle); });
        std::for_each(currentStart, currentEnd, [&](auto const& triangle) { area.Add(triangle); });
    }
    return area.InWholePixels();
}

}
