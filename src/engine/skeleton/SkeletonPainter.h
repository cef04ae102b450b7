#pragma once

#include "engine/drawing/Shapes.h"
#include "engine/skeleton/Skeleton.h"

namespace Trellis
{

class Renderer;

// Turns a posed skeleton into triangles. It keeps its buffers from frame to frame.
class SkeletonPainter
{
public:
    // The tint leaves out pages that multiply: they would darken twice.
    void Paint(Renderer&, Skeleton const&, Color tint);

private:
    void PaintMesh(Renderer&, Attachment const&, Color colour, bool isClipped);
    void PaintClipped(Renderer&, Attachment const&, Material const&);
    void CutPolygon(Vec2 from, Vec2 to);

    std::vector<Vec2> m_positions;
    std::vector<Vec2> m_outline; // Counter-clockwise.
    std::vector<MeshVertex> m_vertices;
    std::vector<MeshVertex> m_polygon;
    std::vector<MeshVertex> m_cutPolygon;
    std::vector<uint16_t> m_fan;
};

}
