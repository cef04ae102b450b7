#pragma once

#include "engine/drawing/Shapes.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/GlyphQuad.h"
#include "engine/text/TextLayout.h"

namespace Trellis
{

class Material;
class Renderer;

// Turns a laid-out text into quads that fit the pixels of the target. One mesh serves all texts in turn.
class GlyphMesh
{
public:
    static GlyphMesh& Get();

    // The origin is the upper left corner of the layout's extents. Lines that cannot show are left out.
    std::span<GlyphQuad> Build(Renderer const&, TextLayout const&, Vec2 origin, Color, Color tint);
    void Draw(Renderer&, Material const*);

private:
    GlyphAtlas m_atlas;
    std::vector<PlacedGlyph> m_glyphs;
    std::vector<GlyphQuad> m_quads;
    std::vector<MeshVertex> m_vertices;
};

}
