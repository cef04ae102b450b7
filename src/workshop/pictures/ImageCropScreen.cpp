/*
 * Shows a picture with a selection that can be dragged, and leaves with the cropped region on
 * confirmation. The handlers turn pointer events into signals, the screen passes these in viewport
 * coordinates to the geometry, and LateUpdate places the picture and the frame from it. The end of
 * a drag starts a short zoom towards the pose that the geometry proposes. Until the zoom ends, its
 * goal is kept, so that it can be completed at once when something else has to change the view.
 */
#include "core/Tweener.h"
#include "engine/drawing/RawImage.h"
#include "engine/drawing/Texture.h"
#include "engine/input/Handlers.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "foundation/enums/UIEnums.h"
#include "screens/common/navigation/TopBarScene.h"
#include "workshop/pictures/CropGeometry.h"

namespace Plumvine::Workshop
{

using namespace Screens;

// A part of the selection that can be dragged.
class ISelectionHandler : public Component, public IDragHandler
{
public:
    void OnPotentialDrag(PointerEvent& event) override { event.UsesDragThreshold = false; }
    void OnBeginDrag(PointerEvent& event) override { Began(Sides(), event); }
    void OnDrag(PointerEvent& event) override { Dragged(event); }
    void OnEndDrag(PointerEvent&) override { Ended(); }

    Signal<CropSides, PointerEvent const&> Began;
    Signal<PointerEvent const&> Dragged;
    Signal<> Ended;

private:
    virtual CropSides Sides() const = 0;
    // A handler that is disabled in the middle of a drag must end it too. Without a drag the
    // signal does no harm, since EndDrag then returns false and no zoom starts.
    void OnDisabled() override { Ended(); }
};

// The inside.
class CropSelectionMovementHandler final : public ISelectionHandler
{
    CropSides Sides() const override { return {}; }
};

// An edge, or with a second direction a corner.
class CropSelectionResizeHandler final : public ISelectionHandler
{
    CropSides Sides() const override
    {
        // Right with Top gives (1, 1), Left alone (-1, 0). With neither direction set the result
        // is (0, 0), which moves the selection.
        auto const pulls = [this](Direction side) { return m_direction == side || m_secondaryDirection == side ? 1.0f : 0.0f; };
        return {pulls(Direction::Right) - pulls(Direction::Left), pulls(Direction::Top) - pulls(Direction::Bottom)};
    }

    Direction m_direction = Direction::None;
    Direction m_secondaryDirection = Direction::None;

    TRELLIS_DESCRIBE(CropSelectionResizeHandler, m_direction, m_secondaryDirection)
};

class ImageCropScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void LateUpdate() override;
    void Listen(ISelectionHandler&);
    Vec2 InViewport(Vec2 local) const { return local - m_viewport->LocalRect().Min(); }

    void ResetView();
    void StartAutoZoom();
    void FinishZoom();

    Ref<SceneObject> m_viewport;
    Ref<RawImage> m_image;
    Ref<SceneObject> m_selectionFrame;
    // Empty until OnSetup knows the picture's size; LateUpdate does nothing before that.
    std::optional<CropGeometry> m_geometry;
    std::optional<CropPose> m_zoomTarget;
    CancellationTokenSource m_zooming;

    TRELLIS_DESCRIBE(ImageCropScreen, m_viewport, m_image, m_selectionFrame)
};

TRELLIS_COMPONENT(CropSelectionMovementHandler);
TRELLIS_COMPONENT(CropSelectionResizeHandler);
TRELLIS_COMPONENT(ImageCropScreen);

void ImageCropScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    auto const& [size, image] = ParameterAs<ImageCropScreenParameter>();
    if (!IsAlive(image) || image->Width() < 1 || size.X <= 0 || size.Y <= 0)
        throw InvalidOperation("there is nothing to crop");

    m_topView->OnSetup(CommonTopViewUIParameter{
        .SideTextButtonParam = {{.ButtonText = GetString("COMMON_TEXT_CONFIRM"), .OnClick = {this, [this] { Leave(m_geometry->Crop()); }}}},
    });
    m_image->SetTexture(image);
    // Only the ratio of the requested size counts here: 1024 by 512 gives 2.
    m_geometry.emplace(image->Size().ToVec2(), size.X / size.Y);
    for (auto const& handler : m_selectionFrame->FindAllDown<ISelectionHandler>())
        Listen(*handler);
    // Places everything now, if the viewport has a size, rather than at the next update.
    LateUpdate();
}

void ImageCropScreen::Listen(ISelectionHandler& handler)
{
    // The press position is used, so movement between the press and the start of the drag is not
    // lost.
    handler.Began.Connect(this, [this](CropSides sides, PointerEvent const& event)
        { m_geometry->BeginDrag(sides, InViewport(event.PressPositionIn(*m_viewport))); });
    handler.Dragged.Connect(this, [this](PointerEvent const& event) { m_geometry->Drag(InViewport(event.PositionIn(*m_viewport))); });
    handler.Ended.Connect(this,
        [this]
        {
            if (m_geometry->EndDrag())
                StartAutoZoom();
        });
}

void ImageCropScreen::LateUpdate()
{
    // An empty viewport would give a zoom of 0, by which pointer positions are later divided.
    if (!m_geometry || m_viewport->LocalRect().IsEmpty())
        return;
    // Scrolling comes before the placing, so that the new pose shows in the same frame.
    m_geometry->ScrollImage(Time::UnscaledDelta());
    if (m_geometry->ViewportSize() != m_viewport->Size())
        ResetView();

    // The geometry counts upwards from the bottom, the placing downwards from the top: in a
    // viewport 500 high, a rectangle whose top is at 400 is placed at 100.
    auto const place = [&](SceneObject& node, Rect rect) { node.Place({rect.X, m_viewport->Size().Y - rect.Top()}, rect.Size()); };
    place(m_image->Node(), m_geometry->ImageInView());
    place(*m_selectionFrame, m_geometry->SelectionInView());
}

void ImageCropScreen::ResetView()
{
    // A running animation would go on writing poses meant for the old viewport. The second call
    // below applies the new goal at once, without animation.
    FinishZoom();
    m_geometry->ResetView(m_viewport->Size());
    m_zoomTarget = m_geometry->AutoZoom();
    FinishZoom();
}

void ImageCropScreen::StartAutoZoom()
{
    constexpr float seconds = 0.25f;
    // Completes an earlier zoom first, so that the new goal is worked out from a settled pose.
    FinishZoom();
    m_zoomTarget = m_geometry->AutoZoom();
    auto const from = m_geometry->Pose();
    // Only the zoom is compared, so a goal that merely shifts the view is applied at once.
    if (!m_zoomTarget || std::abs(m_zoomTarget->Zoom - from.Zoom) < 0.001f)
        return FinishZoom();

    auto const step = [this, from, to = *m_zoomTarget](float progress)
    {
        m_geometry->SetPose({Lerp(from.Position, to.Position, progress), Lerp(from.Zoom, to.Zoom, progress)});
        // A goal left behind would throw the view back to this pose at the next FinishZoom, even
        // after scrolling.
        if (progress >= 1)
            m_zoomTarget.reset();
    };
    Run(Tweener::EaseFloatAsync(EasingFunctionType::ExpoOut, 0, seconds, 0, 1, {this, step}, m_zooming.Restart(DestroyToken())));
}

void ImageCropScreen::FinishZoom()
{
    // Stops the animation before the goal is set, so that no later step overwrites it. Taking the
    // goal out makes a repeated call leave the pose alone.
    m_zooming.Cancel();
    if (auto const target = std::exchange(m_zoomTarget, std::nullopt))
        m_geometry->SetPose(*target);
}

}
