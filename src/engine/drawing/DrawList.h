#pragma once

#include "engine/drawing/Material.h"
#include "engine/drawing/Shapes.h"

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

namespace Trellis
{

class Texture;

// Alpha is multiplied in.
using PackedColor = std::array<uint8_t, 4>;

// Every shape is a rounded box to the shader, so that boxes, pictures and glyphs share batches. Lengths are in pixels.
struct DrawVertex
{
    Vec2 Position;
    Vec2 Uv;
    PackedColor Fill{};
    PackedColor Outline{};
    Vec2 FromCentre;
    Vec2 HalfSize{1e6f, 1e6f};
    Corners Radius;
    float OutlineWidth = 0;
    float Blur = 0;
    float PictureShare = 0; // 0 for a shape that takes no notice of the batch's texture.
};

// The low four bits of the stencil count the masks that cover a pixel; the high four hold the marks of materials.
struct StencilTest
{
    enum class Action : uint8_t
    {
        Keep,
        Mark,
        EnterMask,
        LeaveMask,
    };

    static constexpr uint8_t maskBits = 0x0F;
    static constexpr uint8_t markBits = 0xF0;

    uint8_t Reference = 0;
    uint8_t ComparedBits = 0;
    Action OnPass = Action::Keep;

    bool operator==(StencilTest const&) const = default;
};

struct ClipArea
{
    Rect Bounds; // In whole pixels.
    Rect RoundBox; // Empty when no corner is cut.
    Corners Radius;

    bool operator==(ClipArea const&) const = default;
};

struct Batch
{
    enum class Kind : uint8_t
    {
        Shapes,
        BeginGroup, // Clears the clip area of a fresh surface, on which the following batches draw.
        EndGroup, // Returns to the surface below, and draws its shapes with the group as their picture.
    };

    Kind Does = Kind::Shapes;
    std::shared_ptr<Texture> Picture;
    std::shared_ptr<Effect const> PixelEffect;
    BlendMode Blend = BlendMode::Normal;
    StencilTest Stencil;
    ClipArea Clip;
    size_t FirstIndex = 0;
    size_t IndexCount = 0;

    // True when an effect makes it change with time.
    bool IsAnimated() const;
    // Extends this batch by the one that follows it, if one draw call can serve both.
    bool TakeIn(Batch const& next);
};

// One picture, as the Renderer has recorded it for a device.
struct DrawList
{
    PixelSize Size;
    Color Background;
    std::vector<DrawVertex> Vertices;
    std::vector<uint32_t> Indices;
    std::vector<Batch> Batches; // Their indices follow each other without a gap.

    int DrawCallCount() const;
    bool IsAnimated() const;
    bool UsesStencil() const;
};

}
