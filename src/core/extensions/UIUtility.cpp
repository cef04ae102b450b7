/*
 * Finds the root canvas above a node and works out how a picture of one shape fits the screen or a
 * texture of another.
 */
#include "core/extensions/UIUtility.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/Canvas.h"
#include "engine/platform/Platform.h"

namespace Corvelle
{

namespace
{

float ScreenAspect()
{
    auto const screen = Platform::Get().ScreenSize().ToVec2();
    return screen.X / screen.Y;
}

}

Ref<Canvas> UIUtility::GetRootCanvas(SceneObject const& node)
{
    auto const nearest = node.FindUp<Canvas>();
    return nearest ? &nearest->Root() : nullptr;
}

void UIUtility::SetCameraColorTextureTiling(float x, float y)
{
    if (x <= 0 || y <= 0)
        return;
    // On a screen of ratio 0.5, a band of 1 by 1 takes a share of 0.5 of the height and starts at
    // 0.25, which centres it.
    auto const share = ScreenAspect() / (x / y);
    Camera::SetTextureMapping({1, share, 0, (1 - share) / 2});
}

float UIUtility::ConvertOrthoSize(float x, float y, float ortho, float minAspect)
{
    return y == 0 ? ortho : ortho * std::max(x / y, minAspect) / ScreenAspect();
}

Rect UIUtility::GetFitUvRect(float aspectRatio, Vec2 textureSize)
{
    return CentredUv(aspectRatio, textureSize);
}

}
