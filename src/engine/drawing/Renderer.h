#pragma once

#include "engine/drawing/Shapes.h"

#include <cstdint>
#include <memory>
#include <span>

namespace Trellis
{

class Material;
class Texture;
struct DrawList;

// Records what is to be drawn as a few large batches, which a graphics device then runs. It needs no device itself, and allocates nothing
// once it has seen a frame of the same size.
//
// Everything is given in the current space, which Transform() maps to the pixels of the target, counted from its lower left corner.
class Renderer
{
public:
    Renderer();
    ~Renderer();

    // Starts a new picture.
    void Begin(PixelSize, Color background);
    DrawList const& List() const;

    Affine const& Transform() const;
    void SetTransform(Affine const&);
    // How many pixels one unit of the current space covers.
    float PixelScale() const;
    // False when nothing of the rectangle can show.
    bool IsVisible(Rect) const;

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
    bool IsSnapshot() const;
    void SetSnapshot(bool);

private:
    class Recorder;

    std::unique_ptr<Recorder> m_recorder;
};

}
