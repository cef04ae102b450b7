#pragma once

#include "engine/drawing/DrawList.h"

#include <cstdint>
#include <span>
#include <vector>

namespace Trellis
{

// Records what is to be drawn as a few large batches, which a graphics device then runs. It needs no device itself, and allocates nothing
// once it has seen a frame of the same size.
//
// Everything is given in the current space, which Transform() maps to the pixels of the target, counted from its lower left corner.
class Renderer
{
public:
    // Starts a new picture.
    void Begin(PixelSize, Color background);
    DrawList const& List() const { return m_list; }

    Affine const& Transform() const { return m_transform; }
    void SetTransform(Affine const& transform) { m_transform = transform; }
    // How many pixels one unit of the current space covers.
    float PixelScale() const;
    // False when nothing of the rectangle can show.
    bool IsVisible(Rect) const;
    bool IsClippedAway() const { return m_clips.back().Bounds.IsEmpty(); }

    // An upright box is moved to whole pixels, so that its edges and lines stay sharp.
    void DrawBox(Rect, BoxStyle const&, Material const* = nullptr);
    void DrawPicture(Rect, Texture&, Rect uv = wholeTexture, BoxStyle const& = {}, Material const* = nullptr);
    void DrawShadow(Rect, Corners, float blur, Color);

    // Four vertices a quad, in order round it. They are drawn where they are, without moving to whole pixels.
    void DrawQuads(std::span<MeshVertex const>, Texture*, Material const* = nullptr);
    // Three indices a triangle, of either winding.
    void DrawMesh(std::span<MeshVertex const>, std::span<uint16_t const> triangles, Texture*, Material const* = nullptr);

    // Clips to the upright box around the rectangle. Of nested round clips, the innermost one keeps its corners.
    void PushClip(Rect, Corners = {});
    void PopClip();

    // What is drawn between BeginMask and EndMask does not show: it is the shape to which drawing is confined until PopMask.
    void BeginMask();
    void EndMask();
    void PopMask();

    // Forgets the pixels that materials have marked so far.
    void ResetStencil();

    // What is drawn until PopGroup fades as one picture: its parts do not shine through each other.
    void PushGroup(float opacity);
    void PopGroup();

    // A picture that is taken once cannot wait for a later frame, so drawings are rasterised on the spot instead of on a worker.
    bool IsSnapshot() const { return m_isSnapshot; }
    void SetSnapshot(bool isSnapshot) { m_isSnapshot = isSnapshot; }

private:
    struct PlacedBox;

    struct OpenMask
    {
        size_t FirstBatch = 0;
        size_t EndOfBatches = 0;
    };

    struct OpenGroup
    {
        float Opacity = 1;
        size_t BeginBatch = 0;
        size_t FirstVertex = 0;
    };

    PlacedBox Place(Rect) const;
    void AddBox(Rect, Texture*, Rect uv, BoxStyle const&, Material const*);
    void AddQuad(PlacedBox const&, float margin, Rect uv, DrawVertex);
    void AddQuadIndices(size_t firstVertex);
    bool AddVertices(std::span<MeshVertex const>, Texture*, Material const*);
    void JoinBatch(Texture*, Material const*);
    void ComposeGroup(OpenGroup const&);
    bool HidesEverything(PlacedBox const&, BoxStyle const&) const;
    StencilTest StencilFor(StencilMode) const;
    Rect BoundsOfVertices(size_t first) const;

    DrawList m_list;
    Affine m_transform;
    std::vector<ClipArea> m_clips{ClipArea{}};
    std::vector<OpenMask> m_masks;
    std::vector<OpenGroup> m_groups;
    uint8_t m_mark = 1;
    bool m_isShapingMask = false;
    bool m_isSnapshot = false;
};

}
