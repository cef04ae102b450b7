/*
 * Draws the slots of a skeleton in draw order as textured triangles, and confines those between a
 * clip and its end slot to the outline of the clip. Paint has the positions of a mesh computed,
 * PaintMesh joins them with texture coordinates and a colour, and PaintClipped cuts each triangle
 * before it is drawn. The steps hand their results on through member buffers, so each relies on
 * the one before it.
 */
#include "engine/skeleton/SkeletonPainter.h"

#include "engine/drawing/Renderer.h"

namespace Trellis
{

namespace
{

float Cross(Vec2 a, Vec2 b)
{
    return a.X * b.Y - a.Y * b.X;
}

bool IsClockwise(std::span<Vec2 const> outline)
{
    // The sum is twice the signed area. The corners (0,0), (1,0), (1,1) give 0 + 1 + 0 = 1 and run
    // counter-clockwise; in reverse they give -1.
    float area = 0;
    for (size_t index = 0; index < outline.size(); ++index)
        area += Cross(outline[index], outline[(index + 1) % outline.size()]);
    return area < 0;
}

}

void SkeletonPainter::Paint(Renderer& renderer, Skeleton const& skeleton, Color tint)
{
    // One figure's head must not let through what is confined to another's.
    renderer.ResetStencil();

    auto const& rig = skeleton.Data();
    std::string const* clipEnd = nullptr;
    for (auto const index : rig.DrawOrder)
    {
        auto const& slot = skeleton.Slots()[index];
        auto const* const shown = slot.Shown();
        if (shown && !shown->Data->IsMesh())
        {
            skeleton.ComputeVertices(slot, m_outline);
            // CutPolygon keeps the left of each edge, which is the inside only when the outline
            // runs counter-clockwise.
            if (IsClockwise(m_outline))
                std::ranges::reverse(m_outline);
            // Whatever is not a mesh counts as a clip and must have a ClipEnd.
            clipEnd = &*shown->Data->ClipEnd;
        }
        else if (shown && slot.Colour().A > 0)
        {
            auto const multiplies = shown->Source->Pages[shown->Data->Page].Blend == BlendMode::Multiply;
            skeleton.ComputeVertices(slot, m_positions);
            PaintMesh(renderer, *shown, slot.Colour() * shown->Dye * (multiplies ? Color::White() : tint), clipEnd != nullptr);
        }
        // Tested after painting, so the end slot is still clipped itself. It is tested for slots
        // that show nothing too, so a hidden end slot also ends the clip.
        if (clipEnd && *clipEnd == rig.Slots[index].Name)
            clipEnd = nullptr;
    }
}

void SkeletonPainter::PaintMesh(Renderer& renderer, Attachment const& attachment, Color colour, bool isClipped)
{
    auto const& mesh = *attachment.Data;
    auto const& page = attachment.Source->Pages[mesh.Page];
    m_vertices.clear();
    for (size_t index = 0; index < m_positions.size(); ++index)
        m_vertices.push_back({m_positions[index], mesh.Uvs[index], colour});

    Material const material({}, page.Blend, attachment.Stencil);
    if (isClipped)
        PaintClipped(renderer, attachment, material);
    else
        renderer.DrawMesh(m_vertices, mesh.Triangles, page.Picture.get(), &material);
}

void SkeletonPainter::PaintClipped(Renderer& renderer, Attachment const& attachment, Material const& material)
{
    auto const& triangles = attachment.Data->Triangles;
    auto* const picture = attachment.Source->Pages[attachment.Data->Page].Picture.get();
    for (size_t first = 0; first < triangles.size(); first += 3)
    {
        m_polygon = {m_vertices[triangles[first]], m_vertices[triangles[first + 1]], m_vertices[triangles[first + 2]]};
        // Each edge trims what the edges before it left over, so the outline has to be convex.
        for (size_t corner = 0; corner < m_outline.size() && !m_polygon.empty(); ++corner)
            CutPolygon(m_outline[corner], m_outline[(corner + 1) % m_outline.size()]);

        m_fan.clear();
        // The polygon becomes a fan around corner 0: four corners give 0 1 2 and 0 2 3. The upper
        // bound keeps the 16-bit corner from wrapping to 0, which would never end the loop.
        for (uint16_t corner = 2; corner < std::min<size_t>(m_polygon.size(), UINT16_MAX); ++corner)
            m_fan.insert(m_fan.end(), {0, static_cast<uint16_t>(corner - 1), corner});
        renderer.DrawMesh(m_polygon, m_fan, picture, &material);
    }
}

// Keeps what lies to the left of the line.
void SkeletonPainter::CutPolygon(Vec2 from, Vec2 to)
{
    m_cutPolygon.clear();
    for (size_t index = 0; index < m_polygon.size(); ++index)
    {
        auto const& vertex = m_polygon[index];
        auto const& next = m_polygon[(index + 1) % m_polygon.size()];
        auto const side = Cross(to - from, vertex.Position - from);
        auto const nextSide = Cross(to - from, next.Position - from);
        if (side >= 0)
            m_cutPolygon.push_back(vertex);
        if ((side >= 0) == (nextSide >= 0))
            continue;
        // One side is negative and the other is not, so the divisor cannot be zero. With sides 3
        // and -1 the share is 3 / 4, three quarters of the way to next. The tint needs no
        // blending: PaintMesh gives all vertices one colour.
        auto const share = side / (side - nextSide);
        m_cutPolygon.push_back({Lerp(vertex.Position, next.Position, share), Lerp(vertex.Uv, next.Uv, share), vertex.Tint});
    }
    m_polygon.swap(m_cutPolygon);
}

}
