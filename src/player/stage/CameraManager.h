#pragma once

#include "engine/Controls.h"
#include "engine/base/Geometry.h"
#include "player/IEngineService.h"

namespace Trellis
{
class SceneObject;
}

namespace Plumvine::Episode
{

class ITimeProvider;

// Frames the stage by moving and scaling its root. The camera stays where the host put it.
class CameraManager final : public Object, public IEngineService
{
public:
    CameraManager(Ref<Camera> mainCamera, Ref<SceneObject> rootTargetTransform);

    Ref<Camera> const& MainCamera() const { return m_mainCamera; }

    // Cancelled, it stops where it stands and ends normally.
    Task<> ChangeFocus(Vec3 target, float scale, float time, Ref<ITimeProvider>, CancellationToken);

private:
    Ref<Camera> m_mainCamera;
    Ref<SceneObject> m_rootTargetTransform;
};

using ICameraManager = CameraManager;

}
