/*
 * Turns shapes into one list of vertices, indices and batches, placed in pixels of the target.
 * Begin has to come first, since it empties the list and lays down the clip that all others
 * narrow. A shape is checked against the innermost clip, then JoinBatch extends or opens the last
 * batch, and only then are its indices added, because they are counted to that batch. Clips, masks
 * and groups are stacks that the caller closes in reverse order; masks become stencil tests on
 * their depth, and groups become a pair of batches unless they hold a single quad.
 */
#include "engine/drawing/Renderer.h"

#include "engine/base/Errors.h"
#include "engine/drawing/Texture.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Trellis
{

// A rectangle on the target, in pixels.
struct Renderer::PlacedBox
{
    Vec2 Centre;
    Vec2 HalfSize;
    Vec2 Right; // Unit vectors along its sides.
    Vec2 Up;
    // Set when the sides run along the pixel axes. Only such a box is snapped to whole pixels, and
    // it needs no margin for a soft edge.
    bool IsUpright = false;
};

namespace
{

// A mark fills the four bits above the mask depth in a stencil value. Marks run from 1 to 15 and
// then start again at 1, so 0 is never used as one.
constexpr uint8_t markCount = 15;

// For a value from 0 to 255. It runs for every vertex, where std::lround would be a call into the maths library.
uint8_t RoundToByte(float value)
{
    // Doubling keeps the half that the cast would lose: 127.5 becomes 255, then 256 / 2 = 128,
    // while 127.4 becomes 254 and ends at 127.
    return static_cast<uint8_t>((static_cast<int>(value * 2) + 1) / 2);
}

PackedColor Pack(Color colour)
{
    // The colours get their alpha multiplied in: full red at half alpha becomes 128, 0, 0, 128.
    auto const alpha = Clamp01(colour.A) * 255;
    auto const channel = [alpha](float value) { return RoundToByte(Clamp01(value) * alpha); };
    return {channel(colour.R), channel(colour.G), channel(colour.B), channel(1)};
}

void Fade(PackedColor& colour, float opacity)
{
    // Alpha fades along with the others, because it is already multiplied into them.
    for (auto& channel : colour)
        channel = RoundToByte(static_cast<float>(channel) * opacity);
}

// An edge midway between two pixels is common, and comes out of different sums a hair above or below. The surplus takes both up.
float RoundToPixel(float value)
{
    constexpr float surplus = 1.0f / 256;
    return std::floor(value + 0.5f + surplus);
}

// Rounding both edges lets neighbours meet without a gap. Lines, and pictures of a whole number of pixels, keep their size instead.
void SnapToPixels(float& centre, float& halfSize)
{
    auto const size = halfSize * 2;
    auto const start = RoundToPixel(centre - halfSize);
    auto const keepsSize = size < 4 || std::abs(size - RoundToPixel(size)) < 0.01f;
    halfSize = std::max(1.0f, keepsSize ? RoundToPixel(size) : RoundToPixel(centre + halfSize) - start) / 2;
    centre = start + halfSize;
}

Corners InPixels(Corners radius, float scale, Vec2 halfSize)
{
    // A radius cannot exceed half of the shorter side, nor be negative.
    auto const fit = [&](float value) { return std::max(0.0f, std::min({value * scale, halfSize.X, halfSize.Y})); };
    return {fit(radius.TopLeft), fit(radius.TopRight), fit(radius.BottomRight), fit(radius.BottomLeft)};
}

bool IsGone(Texture const* texture, Material const* material)
{
    return (texture && (texture->IsDestroyed() || texture->Width() == 0)) || (material && material->IsDestroyed());
}

}

void Renderer::Begin(PixelSize size, Color background)
{
    m_list.Size = size;
    m_list.Background = background;
    m_list.Vertices.clear();
    m_list.Indices.clear();
    m_list.Batches.clear();
    m_transform = {};
    // This first clip stands for the whole target. PopClip refuses to remove it, so there is
    // always a last clip to test against.
    m_clips.assign(1, {.Bounds = Rect::FromCorners({}, size.ToVec2())});
    m_masks.clear();
    m_groups.clear();
    m_mark = 1;
    m_isShapingMask = false;
}

float Renderer::PixelScale() const
{
    // The root of the factor by which areas grow: 2 across and 8 up give 4. It is 0 when the
    // transform flattens everything to a line.
    return std::sqrt(std::abs(m_transform.A * m_transform.D - m_transform.B * m_transform.C));
}

bool Renderer::IsVisible(Rect rect) const
{
    return !m_transform.BoundsOf(rect).Intersection(m_clips.back().Bounds).IsEmpty();
}

void Renderer::DrawBox(Rect rect, BoxStyle const& style, Material const* material)
{
    AddBox(rect, nullptr, wholeTexture, style, material);
}

void Renderer::DrawPicture(Rect rect, Texture& texture, Rect uv, BoxStyle const& style, Material const* material)
{
    AddBox(rect, &texture, uv, style, material);
}

void Renderer::DrawShadow(Rect rect, Corners radius, float blur, Color colour)
{
    // A shadow adds nothing to the shape of a mask. The negative insets widen the rectangle by the
    // blur, so a shadow still shows when its box is just outside the clip.
    if (m_isShapingMask || rect.IsEmpty() || !IsVisible(rect.Inset({-blur, -blur, -blur, -blur})))
        return;
    auto const box = Place(rect);
    auto const scale = PixelScale();
    JoinBatch(nullptr, nullptr);
    AddQuad(box, blur * scale, wholeTexture, {.Fill = Pack(colour), .Radius = InPixels(radius, scale, box.HalfSize), .Blur = blur * scale});
}

void Renderer::DrawQuads(std::span<MeshVertex const> vertices, Texture* texture, Material const* material)
{
    auto const first = m_list.Vertices.size();
    if (!AddVertices(vertices, texture, material))
        return;
    // Each four vertices form a quad, and a remainder of fewer gets no indices.
    for (size_t corner = 0; corner + 4 <= vertices.size(); corner += 4)
        AddQuadIndices(first + corner);
}

void Renderer::DrawMesh(
    std::span<MeshVertex const> vertices, std::span<uint16_t const> triangles, Texture* texture, Material const* material)
{
    // Checked before anything is added, so the list is unchanged when this throws.
    if (triangles.size() % 3 != 0 || std::ranges::any_of(triangles, [&](size_t index) { return index >= vertices.size(); }))
        throw InvalidOperation("the triangles do not fit the vertices of the mesh");
    auto const first = static_cast<uint32_t>(m_list.Vertices.size());
    if (triangles.empty() || !AddVertices(vertices, texture, material))
        return;
    // The indices of a mesh count from its own first vertex, those of the list from the start of
    // the list.
    for (auto const index : triangles)
        m_list.Indices.push_back(first + index);
    m_list.Batches.back().IndexCount += triangles.size();
}

void Renderer::PushClip(Rect rect, Corners radius)
{
    auto const exact = m_transform.BoundsOf(rect);
    auto const box
        = Rect::FromCorners({RoundToPixel(exact.X), RoundToPixel(exact.Y)}, {RoundToPixel(exact.Right()), RoundToPixel(exact.Top())});
    // The copy carries over the rounding of the clip around it, unless this one has a radius of
    // its own. A rotated rectangle clips to its upright bounds.
    auto clip = m_clips.back();
    clip.Bounds = rect.IsEmpty() ? Rect{} : clip.Bounds.Intersection(box);
    if (radius != Corners{})
    {
        clip.RoundBox = box;
        clip.Radius = InPixels(radius, PixelScale(), box.Size() / 2);
    }
    m_clips.push_back(clip);
}

void Renderer::PopClip()
{
    if (m_clips.size() < 2)
        throw InvalidOperation("no clip is open");
    m_clips.pop_back();
}

void Renderer::BeginMask()
{
    // The depth of the masks must fit into its bits of the stencil, and no mask can begin inside
    // the shape of another.
    if (m_isShapingMask || m_masks.size() == StencilTest::maskBits)
        throw InvalidOperation("masks are nested too deeply");
    m_masks.push_back({.FirstBatch = m_list.Batches.size()});
    m_isShapingMask = true;
}

void Renderer::EndMask()
{
    if (!std::exchange(m_isShapingMask, false))
        throw InvalidOperation("no mask is being shaped");
    m_masks.back().EndOfBatches = m_list.Batches.size();
}

void Renderer::PopMask()
{
    if (m_masks.empty())
        throw InvalidOperation("no mask is open");

    // The shape is drawn once more, to take back what it added to the stencil.
    auto const mask = m_masks.back();
    for (auto index = mask.FirstBatch; index < mask.EndOfBatches; ++index)
    {
        // A copy, because adding to the batches may move them in memory.
        auto batch = m_list.Batches[index];
        batch.Stencil = {static_cast<uint8_t>(m_masks.size()), StencilTest::maskBits, StencilTest::Action::LeaveMask};
        // The new batch starts at the end of the indices, and the old start tells which ones to
        // repeat. The vertices are shared.
        auto const first = std::exchange(batch.FirstIndex, m_list.Indices.size());
        for (auto corner = first; corner < first + batch.IndexCount; ++corner)
            m_list.Indices.push_back(m_list.Indices[corner]);
        m_list.Batches.push_back(std::move(batch));
    }
    // Removed last, as the stencil value above is the depth that still includes this mask.
    m_masks.pop_back();
}

void Renderer::ResetStencil()
{
    // Going on to another mark costs nothing, whereas clearing touches every pixel.
    m_mark = static_cast<uint8_t>(m_mark % markCount + 1);
}

void Renderer::PushGroup(float opacity)
{
    // Where the group starts in both lists is noted, so that PopGroup can find what was drawn in
    // it.
    m_groups.push_back({Clamp01(opacity), m_list.Batches.size(), m_list.Vertices.size()});
    m_list.Batches.push_back(
        {.Does = Batch::Kind::BeginGroup, .Stencil = StencilFor(StencilMode::Ignore), .FirstIndex = m_list.Indices.size()});
}

void Renderer::PopGroup()
{
    if (m_groups.empty())
        throw InvalidOperation("no group is open");
    auto const group = m_groups.back();
    m_groups.pop_back();

    // A single quad cannot shine through itself, so it needs no surface of its own.
    auto const vertices = std::span(m_list.Vertices).subspan(group.FirstVertex);
    // Two quads that overlap would show through each other if each were faded alone, so anything
    // beyond one quad is composed first and faded as a whole.
    if (vertices.size() > 4 || m_list.Batches.back().PixelEffect)
    {
        ComposeGroup(group);
        return;
    }
    for (auto& vertex : vertices)
    {
        Fade(vertex.Fill, group.Opacity);
        Fade(vertex.Outline, group.Opacity);
    }

    auto& batches = m_list.Batches;
    // The batch that began the group has no indices, so removing it leaves no hole between the
    // ranges around it.
    batches.erase(batches.begin() + static_cast<ptrdiff_t>(group.BeginBatch));
    // If just one batch is left of the group, it may now fit the one before. With the group begun
    // at 3 and one batch in it, 4 remain, and number 2 tries to take in number 3.
    if (group.BeginBatch > 0 && batches.size() == group.BeginBatch + 1 && batches[group.BeginBatch - 1].TakeIn(batches.back()))
        batches.pop_back();
}

void Renderer::ComposeGroup(OpenGroup const& group)
{
    auto const drawn = BoundsOfVertices(group.FirstVertex);
    // Rounded outwards so that pixels covered in part are kept: 10.3 to 20.6 becomes 10 to 21.
    auto const bounds = Rect::FromCorners({std::floor(drawn.X), std::floor(drawn.Y)}, {std::ceil(drawn.Right()), std::ceil(drawn.Top())})
                            .Intersection(m_clips.back().Bounds);
    // The area is known only now that all shapes of the group are there, so the batch that began
    // it is completed late.
    m_list.Batches[group.BeginBatch].Clip.Bounds = bounds;

    // Round corners have cut the shapes already. The masks around the group exist only on the surface below, and cut it now.
    m_list.Batches.push_back({.Does = Batch::Kind::EndGroup,
        .Stencil = StencilFor(StencilMode::Ignore),
        .Clip = {.Bounds = bounds},
        .FirstIndex = m_list.Indices.size()});
    auto const size = m_list.Size.ToVec2();
    auto const fill = Pack(Color::White().WithAlpha(group.Opacity));
    // A corner's place on the target divided by the target's size is also its place in the group's
    // picture: 200 of 800 pixels gives 0.25. The white fill carries only the opacity.
    for (auto const corner : {bounds.Min(), Vec2{bounds.Right(), bounds.Y}, bounds.Max(), Vec2{bounds.X, bounds.Top()}})
        m_list.Vertices.push_back({.Position = corner, .Uv = {corner.X / size.X, corner.Y / size.Y}, .Fill = fill, .PictureShare = 1});
    AddQuadIndices(m_list.Vertices.size() - 4);
}

Renderer::PlacedBox Renderer::Place(Rect rect) const
{
    auto const right = m_transform.ApplyToVector({1, 0});
    auto const up = m_transform.ApplyToVector({0, 1});
    // The lengths of the transformed axes are the scale along each side, which may differ. Neither
    // may be 0, as they divide below; AddBox leaves early in that case.
    Vec2 const scale{right.Length(), up.Length()};
    PlacedBox box{m_transform.Apply(rect.Center()), rect.Size() * scale / 2, right / scale.X, up / scale.Y};
    box.IsUpright = std::abs(box.Right.Y) < 1e-5f && std::abs(box.Up.X) < 1e-5f;
    if (box.IsUpright)
    {
        SnapToPixels(box.Centre.X, box.HalfSize.X);
        SnapToPixels(box.Centre.Y, box.HalfSize.Y);
    }
    return box;
}

void Renderer::AddBox(Rect rect, Texture* texture, Rect uv, BoxStyle const& style, Material const* material)
{
    // Only the area counts for a mask, so even a transparent box shapes it.
    auto const fill = m_isShapingMask ? Color::White() : style.Fill;
    auto const hasOutline = style.OutlineWidth > 0 && style.Outline.A > 0;
    if ((fill.A <= 0 && !hasOutline) || rect.IsEmpty() || IsGone(texture, material) || PixelScale() == 0 || !IsVisible(rect))
        return;

    auto const box = Place(rect);
    // Another blend mode, an effect or a stencil mode keeps a box from counting as one that simply
    // covers what is below.
    auto const isPlain
        = !material || (!material->PixelEffect() && material->Blend() == BlendMode::Normal && material->Stencil() == StencilMode::Ignore);
    // An opaque box over the whole target makes everything drawn so far invisible, so the list
    // starts afresh with its colour as the background.
    if (!texture && isPlain && fill.A >= 1 && HidesEverything(box, style))
    {
        m_list.Background = fill;
        m_list.Vertices.clear();
        m_list.Indices.clear();
        m_list.Batches.clear();
        return;
    }

    auto const scale = PixelScale();
    JoinBatch(texture, material);
    AddQuad(box, box.IsUpright ? 0 : 1, uv,
        {.Fill = Pack(fill),
            .Outline = Pack(hasOutline ? style.Outline : Color::Clear()),
            .Radius = InPixels(style.Radius, scale, box.HalfSize),
            .OutlineWidth = std::max(1.0f, RoundToPixel(style.OutlineWidth * scale)),
            .PictureShare = texture ? 1.0f : 0.0f});
}

bool Renderer::HidesEverything(PlacedBox const& box, BoxStyle const& style) const
{
    auto const& target = m_clips.front();
    auto const covered = Rect::FromCorners(box.Centre - box.HalfSize, box.Centre + box.HalfSize);
    // Open masks and groups remember positions in the lists, which clearing would make wrong. The
    // innermost clip has to equal the first one, which also rules out rounded clips.
    return box.IsUpright && style.Radius == Corners{} && (style.OutlineWidth <= 0 || style.Outline.A <= 0) && m_masks.empty()
        && m_groups.empty() && m_clips.back() == target && covered.Intersection(target.Bounds) == target.Bounds;
}

// The margin leaves room for a soft edge.
void Renderer::AddQuad(PlacedBox const& box, float margin, Rect uv, DrawVertex vertex)
{
    vertex.HalfSize = box.HalfSize;
    for (auto const side : {Vec2{-1, -1}, Vec2{1, -1}, Vec2{1, 1}, Vec2{-1, 1}})
    {
        vertex.FromCentre = side * (box.HalfSize + Vec2{margin, margin});
        vertex.Position = box.Centre + box.Right * vertex.FromCentre.X + box.Up * vertex.FromCentre.Y;
        // In the margin the picture goes on past its edge instead of being stretched: with a half
        // size of 50 and a margin of 10, the right corner of a whole texture gets 0.5 + 1.2 / 2 =
        // 1.1.
        auto const point = uv.Center() + uv.Size() * Vec2{vertex.FromCentre.X / box.HalfSize.X, vertex.FromCentre.Y / box.HalfSize.Y} / 2;
        // The rectangle counts upwards, the coordinate of the vertex downwards.
        vertex.Uv = {point.X, 1 - point.Y};
        m_list.Vertices.push_back(vertex);
    }
    AddQuadIndices(m_list.Vertices.size() - 4);
}

void Renderer::AddQuadIndices(size_t firstVertex)
{
    // Two triangles share the diagonal from corner 0 to corner 2, so the four vertices must go
    // round the quad in order.
    for (auto const corner : {0u, 1u, 2u, 0u, 2u, 3u})
        m_list.Indices.push_back(static_cast<uint32_t>(firstVertex) + corner);
    m_list.Batches.back().IndexCount += 6;
}

// False, with nothing added, when none of it would show.
bool Renderer::AddVertices(std::span<MeshVertex const> vertices, Texture* texture, Material const* material)
{
    if (vertices.empty() || IsGone(texture, material))
        return false;
    auto const first = m_list.Vertices.size();
    auto tint = m_isShapingMask ? Color::White() : vertices.front().Tint;
    auto fill = Pack(tint);
    for (auto const& vertex : vertices)
    {
        // Vertices in a row often share a tint, so it is packed again only when it changes.
        if (!m_isShapingMask && vertex.Tint != tint)
            fill = Pack(tint = vertex.Tint);

        // Filled in where it lies: adding a finished one takes twice as long.
        auto& added = m_list.Vertices.emplace_back();
        added.Position = m_transform.Apply(vertex.Position);
        added.Uv = vertex.Uv;
        added.Fill = fill;
        added.PictureShare = texture ? 1.0f : 0.0f;
    }
    // The bounds are known only after the transform, so vertices outside the clip are taken off
    // again. No batch has been opened for them yet.
    if (BoundsOfVertices(first).Intersection(m_clips.back().Bounds).IsEmpty())
    {
        m_list.Vertices.resize(first);
        return false;
    }
    JoinBatch(texture, material);
    return true;
}

// Makes the last batch one that the next shapes can be added to.
void Renderer::JoinBatch(Texture* texture, Material const* material)
{
    static Material const plain;
    // While a mask is shaped, the material's effect, blend and stencil mode are left aside, so
    // that the shape gets the stencil test of the mask.
    auto const& paint = material && !m_isShapingMask ? *material : plain;
    // The batch shares ownership of the texture, which must itself be held by a shared pointer.
    Batch next{.Picture = texture ? texture->shared_from_this() : nullptr,
        .PixelEffect = paint.PixelEffect(),
        .Blend = paint.Blend(),
        .Stencil = StencilFor(paint.Stencil()),
        .Clip = m_clips.back(),
        .FirstIndex = m_list.Indices.size()};
    if (m_list.Batches.empty() || !m_list.Batches.back().TakeIn(next))
        m_list.Batches.push_back(std::move(next));
}

StencilTest Renderer::StencilFor(StencilMode mode) const
{
    auto const depth = static_cast<uint8_t>(m_masks.size());
    // With no mask open this wraps round to 255, but it is used only where the depth is at least
    // 1.
    auto const outerDepth = static_cast<uint8_t>(depth - 1);
    // Mark 3 at depth 2 gives 3 * 16 + 2 = 50.
    auto const marked = static_cast<uint8_t>(m_mark << 4 | depth);
    // BeginMask has already counted the new mask, so its shape is tested against the depth around
    // it.
    if (m_isShapingMask)
        return {outerDepth, StencilTest::maskBits, StencilTest::Action::EnterMask};
    if (mode == StencilMode::Write)
        return {marked, StencilTest::maskBits, StencilTest::Action::Mark};
    if (mode == StencilMode::Inside)
        return {marked, StencilTest::maskBits | StencilTest::markBits};
    if (depth == 0)
        return {};
    // One less than the depth picks the pixels that lie within the outer masks but not in the
    // nearest.
    return {mode == StencilMode::OutsideMask ? outerDepth : depth, StencilTest::maskBits};
}

Rect Renderer::BoundsOfVertices(size_t first) const
{
    // At least one vertex must follow the given position. AddVertices makes sure of it by turning
    // away empty input.
    auto min = m_list.Vertices[first].Position;
    auto max = min;
    for (auto const& vertex : std::span(m_list.Vertices).subspan(first))
    {
        min = {std::min(min.X, vertex.Position.X), std::min(min.Y, vertex.Position.Y)};
        max = {std::max(max.X, vertex.Position.X), std::max(max.Y, vertex.Position.Y)};
    }
    return Rect::FromCorners(min, max);
}

}
