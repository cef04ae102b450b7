/*
 * Keeps the main camera and the texture mapping in one shared state, and works out which part of
 * the world a camera sees. Main fills that state when it is empty, while FindMain may return an
 * empty reference. The setters call for a redraw when the new value differs from the old.
 */
#include "engine/drawing/Camera.h"

#include "engine/base/Shutdown.h"
#include "engine/objects/Scene.h"
#include "engine/objects/SceneObject.h"
#include "engine/platform/Platform.h"

namespace Trellis
{

namespace
{

struct CameraState
{
    Ref<Camera> Main;
    Vec4 TextureMapping{1, 1, 0, 0};
};

}

Ref<Camera> Camera::Main()
{
    auto& main = Singleton<CameraState>().Main;
    if (!main)
    {
        auto const object = SceneObject::Create("Main Camera");
        object->SetLocalPosition({0, 0, -10});
        main = object->Add<Camera>();
    }
    return main;
}

Ref<Camera> Camera::FindMain()
{
    return Singleton<CameraState>().Main;
}

Vec4 Camera::TextureMapping()
{
    return Singleton<CameraState>().TextureMapping;
}

void Camera::SetTextureMapping(Vec4 mapping)
{
    if (std::exchange(Singleton<CameraState>().TextureMapping, mapping) != mapping)
        Scene::InvalidateDrawing();
}

void Camera::SetOrthographicSize(float size)
{
    if (std::exchange(m_orthographicSize, size) != size)
        Scene::InvalidateDrawing();
}

float Camera::Aspect() const
{
    auto const screen = Platform::Get().ScreenSize().ToVec2();
    return screen.X / screen.Y;
}

void Camera::SetBackground(Color colour)
{
    if (std::exchange(m_background, colour) != colour)
        Scene::InvalidateDrawing();
}

Rect Camera::View() const
{
    // With a size of 5.4 on a 1920 by 1080 screen, half is 9.6 by 5.4 around the object's
    // position.
    auto const centre = Node().WorldPosition().XY();
    Vec2 const half{m_orthographicSize * Aspect(), m_orthographicSize};
    return Rect::FromCorners(centre - half, centre + half);
}

}
