#pragma once

#include "engine/base/Geometry.h"
#include "workshop/pictures/ImageCropScreenParameter.h"

#include <optional>
#include <utility>

namespace Plumvine::Workshop
{

// Where the picture lies in the viewport: its lower left corner, and the length of one of its pixels.
struct CropPose
{
    Vec2 Position;
    float Zoom = 1;

    bool operator==(CropPose const&) const = default;
};

// The edges of the selection that a handle pulls: on each axis -1 for the lower one, 1 for the upper one, 0 for neither. A handle that
// pulls none moves the selection as a whole.
using CropSides = Vec2;

// A selection of fixed shape on a picture, and the view of it. The selection counts in pixels of the picture, pointers in units of the
// viewport, both from the lower left corner.
class CropGeometry
{
public:
    // Selects the largest region of that shape, in the middle.
    CropGeometry(Vec2 imageSize, float aspectRatio);

    Rect Selection() const { return m_selection; }
    CropRegion Crop() const;

    Vec2 ViewportSize() const { return m_viewportSize; }
    CropPose Pose() const { return m_pose; }
    void SetPose(CropPose pose) { m_pose = pose; }
    Rect ImageInView() const;
    Rect SelectionInView() const;

    // Shows the whole picture in a viewport of this size.
    void ResetView(Vec2 viewportSize);
    // The pose that frames the selection well; nothing when the present one does.
    std::optional<CropPose> AutoZoom() const;

    void BeginDrag(CropSides, Vec2 pressPosition);
    void Drag(Vec2 position);
    // False when there was none.
    bool EndDrag() { return std::exchange(m_drag, std::nullopt).has_value(); }
    // Scrolls the picture while a drag pushes against the border of the viewport.
    void ScrollImage(float seconds);

private:
    struct DragState
    {
        CropSides Sides;
        Rect InitialSelection;
        Vec2 InitialTouch; // On the picture.
        Vec2 Pointer;
    };

    Vec2 GetTouchPosition(Vec2 inViewport) const { return (inViewport - m_pose.Position) / m_pose.Zoom; }
    float LargestZoomFor(Vec2 size) const;
    Vec2 RestrictImageToViewport(Vec2 position, float zoom) const;
    float ScrollSide(Axis) const;

    void Resize(Vec2 delta);
    Vec2 WithAspect(Vec2 size, bool shrinkToFit) const;
    void UpdateSelection(Vec2 position, Vec2 size);

    Vec2 m_orientedImageSize; // Photos arrive upright.
    float m_aspectRatio;
    float m_shortestSide;
    Rect m_selection;
    Vec2 m_viewportSize;
    float m_imageScale = 0; // The zoom at which the whole picture fits the viewport.
    CropPose m_pose;
    std::optional<DragState> m_drag;
};

}
