/*
 * Draws the stage inside the object's rectangle by laying a second transform over the renderer's
 * own. Paint fills the background, clips to the rounded rectangle, draws the stage, then puts
 * transform and clip back. A shared count of enabled views, kept by OnEnabled and OnDisabled,
 * answers IsAnyEnabled.
 */
#include "engine/drawing/CameraView.h"

#include "engine/base/Guards.h"
#include "engine/base/Shutdown.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/SceneDrawing.h"
#include "engine/layout/ComponentRegistry.h"

namespace Trellis
{

TRELLIS_COMPONENT(CameraView);

namespace
{

struct EnabledViews
{
    int Count = 0;
};

}

bool CameraView::IsAnyEnabled()
{
    return Singleton<EnabledViews>().Count > 0;
}

Affine CameraView::WorldToLocal(Camera const& camera) const
{
    auto const picture = camera.View();
    auto const mapping = Camera::TextureMapping();
    auto const shown = Rect{picture.X + picture.Width * mapping.Z, picture.Y + picture.Height * mapping.W, picture.Width * mapping.X,
        picture.Height * mapping.Y};

    // The height alone gives the scale. The width follows the screen's shape, and would distort the stage once the window is resized.
    auto const rect = Node().LocalRect();
    // A rectangle 540 high that shows 10.8 units gets a scale of 50; a shown height of zero gives
    // 0 instead of a division by zero.
    auto const scale = shown.Height > 0 ? rect.Height / shown.Height : 0;
    return Affine::From(rect.Center() - shown.Center() * scale, 0, {scale, scale});
}

void CameraView::Paint(Renderer& renderer)
{
    auto const camera = Camera::FindMain();
    auto const rect = Node().LocalRect();
    if (!camera || m_isPainting || !renderer.IsVisible(rect))
        return;
    // Should DrawStage lead back to this view, the flag set here ends the recursion.
    auto const painting = Hold(m_isPainting);

    auto const local = renderer.Transform();
    renderer.DrawBox(rect, {camera->Background() * ShownColour(), m_radius});
    renderer.PushClip(rect, m_radius);
    renderer.SetTransform(local * WorldToLocal(*camera));
    DrawStage(renderer, ShownColour().A);
    renderer.SetTransform(local);
    renderer.PopClip();
}

void CameraView::OnEnabled()
{
    ++Singleton<EnabledViews>().Count;
}

void CameraView::OnDisabled()
{
    --Singleton<EnabledViews>().Count;
}

}
