/*
 * Keeps a selection of fixed aspect inside a picture and relates it to the viewport by one pose: a
 * point in view is the pose's position plus the pixel times the zoom. ResetView has to come first,
 * since the other view calculations need the viewport's size. A drag works from the state stored
 * at its start, and scrolling moves the pose and then derives the selection anew. Changes of the
 * selection end in UpdateSelection, which keeps it within the picture.
 */
#include "workshop/pictures/CropGeometry.h"

#include <array>

namespace Plumvine::Workshop
{

namespace
{

constexpr std::array axes{Axis::Horizontal, Axis::Vertical};

// Shares of the viewport that the selection fills: beyond a threshold, the view zooms to the amount.
constexpr float autoZoomInThreshold = 0.5f;
// Both amounts lie between the thresholds, 0.64 below 0.65 and 0.51 above 0.5, so a view zoomed to
// either does not ask for another zoom.
constexpr float autoZoomInFillAmount = 0.64f;
constexpr float autoZoomOutThreshold = 0.65f;
constexpr float autoZoomOutFillAmount = 0.51f;

// The snap counts in pixels of the picture, the speed in viewport units per second.
constexpr float selectionSnapToEdgeThreshold = 5;
constexpr float viewportScrollSpeed = 512;

// How near the border of the viewport scrolling begins: by the selection when it is moved, and also by the pointer when it is resized.
namespace Moving
{
constexpr float SCROLL_DISTANCE = 5;
}

namespace Resizing
{
constexpr float SCROLL_DISTANCE = 70;
constexpr float SELECTION_MAX_DISTANCE_FOR_SCROLL = 50;
}

}

// No side may get shorter than a tenth of the picture's shorter side, or one pixel. A picture of
// 1000 by 600 with aspect 1 gets a limit of 60 and starts with 600 by 600 at (200, 0).
CropGeometry::CropGeometry(Vec2 imageSize, float aspectRatio)
    : m_orientedImageSize(imageSize)
    , m_aspectRatio(aspectRatio)
    , m_shortestSide(std::max(0.1f * std::min(imageSize.X, imageSize.Y), 1.0f))
{
    auto const size = WithAspect(imageSize, true);
    UpdateSelection((imageSize - size) / 2, size);
}

CropRegion CropGeometry::Crop() const
{
    // Lengths are cut to whole pixels, 300.7 to 300, so the region does not reach beyond the
    // selection. The corner keeps its fraction.
    auto const whole = [&](Axis axis) { return std::clamp(std::trunc(m_selection.Size()[axis]), 1.0f, m_orientedImageSize[axis]); };
    return {{whole(Axis::Horizontal), whole(Axis::Vertical)}, m_selection.Min()};
}

Rect CropGeometry::ImageInView() const
{
    return Rect::FromCorners(m_pose.Position, m_pose.Position + m_orientedImageSize * m_pose.Zoom);
}

Rect CropGeometry::SelectionInView() const
{
    return Rect::FromCorners(m_pose.Position + m_selection.Min() * m_pose.Zoom, m_pose.Position + m_selection.Max() * m_pose.Zoom);
}

void CropGeometry::ResetView(Vec2 viewportSize)
{
    m_viewportSize = viewportSize;
    // Needs the new viewport size set above. At this zoom neither side of the picture exceeds the
    // viewport, so the old position has no effect: 1000 by 600 in a viewport of 500 by 500 gets
    // zoom 0.5 and position (0, 100).
    m_imageScale = LargestZoomFor(m_orientedImageSize);
    m_pose = {RestrictImageToViewport(m_pose.Position, m_imageScale), m_imageScale};
}

std::optional<CropPose> CropGeometry::AutoZoom() const
{
    // Rounding at the border must not make a selection count as out of view.
    constexpr float tolerance = 0.0001f;
    auto const filling = LargestZoomFor(m_selection.Size());
    // 1 would mean that the selection touches the viewport's borders on its tighter axis. For 100
    // by 100 in a viewport of 500 by 500, the filling zoom is 5; at zoom 1 the fill is 0.2, and
    // the new zoom becomes 3.2.
    auto const fill = m_pose.Zoom / filling;
    auto const shown = SelectionInView().Inset({tolerance, tolerance, tolerance, tolerance});

    auto zoom = m_pose.Zoom;
    if (fill <= autoZoomInThreshold)
        zoom = autoZoomInFillAmount * filling;
    else if (fill >= autoZoomOutThreshold)
        zoom = autoZoomOutFillAmount * filling;
    else if (shown.X >= 0 && shown.Y >= 0 && shown.Right() <= m_viewportSize.X && shown.Top() <= m_viewportSize.Y)
        return std::nullopt;

    // The view does not zoom out past the whole picture. The selection is centred, but one near
    // the picture's edge ends off centre, because the picture may leave no gap. A selection of
    // good size that is partly out of view gets here with its zoom unchanged.
    zoom = std::max(zoom, m_imageScale);
    return CropPose{RestrictImageToViewport(m_viewportSize / 2 - m_selection.Center() * zoom, zoom), zoom};
}

void CropGeometry::BeginDrag(CropSides sides, Vec2 pressPosition)
{
    m_drag = {sides, m_selection, GetTouchPosition(pressPosition), pressPosition};
}

void CropGeometry::Drag(Vec2 position)
{
    if (!m_drag)
        return;
    m_drag->Pointer = position;
    // Measured from the start of the drag, not from the last event, so a selection held at the
    // picture's edge stays in step with a returning pointer. The touch is taken at the present
    // pose, so scrolling counts as movement too.
    auto const delta = GetTouchPosition(position) - m_drag->InitialTouch;
    if (m_drag->Sides == CropSides())
        UpdateSelection(m_drag->InitialSelection.Min() + delta, m_selection.Size());
    else
        Resize(delta);
}

void CropGeometry::ScrollImage(float seconds)
{
    if (!m_drag || m_pose.Zoom <= m_imageScale + 0.01f)
        return;
    Vec2 const sides{ScrollSide(Axis::Horizontal), ScrollSide(Axis::Vertical)};
    if (sides == Vec2())
        return;

    // Taken before the pose moves, so that a moved selection can be put back at the same place in
    // the viewport.
    auto const shown = SelectionInView();
    // The picture goes against the side asked for: to see more on the right it moves left, 32
    // units in a sixteenth of a second.
    m_pose.Position = RestrictImageToViewport(m_pose.Position - sides * (viewportScrollSpeed * seconds), m_pose.Zoom);
    // The pointer may be at rest, so its last position is applied again at the new pose, and the
    // pulled edge keeps up with it.
    if (m_drag->Sides != CropSides())
        return Drag(m_drag->Pointer);

    // A moved selection stays at the border while the picture passes below it.
    auto corner = shown.Min();
    for (auto const axis : axes)
    {
        if (sides[axis] != 0)
            corner[axis] = sides[axis] < 0 ? 0 : m_viewportSize[axis] - shown.Size()[axis];
    }
    UpdateSelection(GetTouchPosition(corner), m_selection.Size());
}

float CropGeometry::LargestZoomFor(Vec2 size) const
{
    return std::min(m_viewportSize.X / size.X, m_viewportSize.Y / size.Y);
}

// A picture that is shorter than the viewport lies in its middle, and a longer one leaves no gap.
Vec2 CropGeometry::RestrictImageToViewport(Vec2 position, float zoom) const
{
    for (auto const axis : axes)
    {
        // With a viewport of 500, a length in view of 300 leaves 200 and starts at 100; a length
        // of 800 gives -300, and the position may run from -300 to 0.
        auto const room = m_viewportSize[axis] - m_orientedImageSize[axis] * zoom;
        position[axis] = room > 0 ? room / 2 : std::clamp(position[axis], room, 0.0f);
    }
    return position;
}

// The side of the picture that the drag asks to see.
float CropGeometry::ScrollSide(Axis axis) const
{
    auto const isMoved = m_drag->Sides == CropSides();
    if (!isMoved && m_drag->Sides[axis] == 0)
        return 0;
    auto const isNear = [&](float selectionDistance, float pointerDistance)
    {
        return isMoved ? selectionDistance <= Moving::SCROLL_DISTANCE
                       : selectionDistance <= Resizing::SELECTION_MAX_DISTANCE_FOR_SCROLL && pointerDistance <= Resizing::SCROLL_DISTANCE;
    };
    // The lower border is tested first, so it wins when both are near.
    auto const shown = SelectionInView();
    if (isNear(shown.Min()[axis], m_drag->Pointer[axis]))
        return -1;
    return isNear(m_viewportSize[axis] - shown.Max()[axis], m_viewportSize[axis] - m_drag->Pointer[axis]) ? 1 : 0;
}

void CropGeometry::Resize(Vec2 delta)
{
    auto const& [sides, initial, touch, pointer] = *m_drag;
    auto min = initial.Min();
    auto max = initial.Max();
    for (auto const axis : axes)
    {
        // Within 5 pixels of the picture's border an edge jumps onto it: in a width of 1000, an
        // upper edge that would come to 996 goes to 1000.
        if (sides[axis] < 0)
            min[axis] = min[axis] + delta[axis] < selectionSnapToEdgeThreshold ? 0 : min[axis] + delta[axis];
        else if (sides[axis] > 0)
            max[axis] = max[axis] + delta[axis] > m_orientedImageSize[axis] - selectionSnapToEdgeThreshold ? m_orientedImageSize[axis]
                                                                                                           : max[axis] + delta[axis];
    }

    // An edge that is pulled outwards takes the other length along; a corner never reaches beyond the pointer.
    auto const wanted = max - min;
    auto const pulled = sides.X != 0 ? Axis::Horizontal : Axis::Vertical;
    auto const isCorner = sides.X != 0 && sides.Y != 0;
    // With aspect 1 and a start of 200 by 200, the right edge pulled to 250 gives 250 by 250, and
    // pushed to 150 gives 150 by 150. A corner pulled to 250 by 220 gives 220 by 220.
    auto const size = WithAspect(wanted, isCorner || wanted[pulled] <= initial.Size()[pulled]);

    // What is not pulled stays: the opposite edge, or the middle.
    auto const pivot = (Vec2{1, 1} - sides) / 2;
    // A pulled lower edge has pivot 1, which makes the position max minus size, so max stays; an
    // upper one has 0, so min stays; an axis not pulled has one half.
    UpdateSelection(min - (size - wanted) * pivot, size);
}

Vec2 CropGeometry::WithAspect(Vec2 size, bool shrinkToFit) const
{
    // The bounds hold only for a picture of at least one pixel on both axes. Lengths below the
    // limit, even negative ones from an edge pulled past its opposite, become the shortest side.
    auto const limited = [&](float length, Axis axis) { return std::clamp(length, m_shortestSide, m_orientedImageSize[axis]); };
    size = {limited(size.X, Axis::Horizontal), limited(size.Y, Axis::Vertical)};

    auto const isNarrow = size.X / size.Y < m_aspectRatio;
    auto const changed = isNarrow == shrinkToFit ? Axis::Vertical : Axis::Horizontal;
    auto const kept = changed == Axis::Vertical ? Axis::Horizontal : Axis::Vertical;
    auto const follow = [&](Axis axis) { return axis == Axis::Vertical ? size.X / m_aspectRatio : size.Y * m_aspectRatio; };

    auto const length = follow(changed);
    size[changed] = limited(length, changed);
    // The changed length met a limit, so the other one follows it instead. Growing 300 by 600 to
    // aspect 2 in a picture of 1000 by 600 asks for a width of 1200, gets 1000, and the height
    // becomes 500.
    if (size[changed] != length)
        size[kept] = limited(follow(kept), kept);
    return size;
}

void CropGeometry::UpdateSelection(Vec2 position, Vec2 size)
{
    // The size must already fit the picture, or the upper bound would be negative.
    for (auto const axis : axes)
        position[axis] = std::clamp(position[axis], 0.0f, m_orientedImageSize[axis] - size[axis]);
    m_selection = {position.X, position.Y, size.X, size.Y};
}

}
