#pragma once

#include "core/Namespaces.h"
#include "engine/base/Geometry.h"
#include "engine/objects/Object.h"

namespace Trellis
{
class Canvas;
class SceneObject;
}

namespace Corvelle::UIUtility
{

Ref<Canvas> GetRootCanvas(SceneObject const&);

// Makes camera views show the middle band of the camera's picture that has the shape x by y.
void SetCameraColorTextureTiling(float x, float y);
// The camera size at which that band is twice `ortho` high.
float ConvertOrthoSize(float x, float y, float ortho, float minAspect);

// The largest centred part of a texture that has this ratio of width to height.
Rect GetFitUvRect(float aspectRatio, Vec2 textureSize);

}
