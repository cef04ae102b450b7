/*
 * Moves and scales the stage root from where it stands to a target within a given time. Each step
 * is worked out from the start values, not from the last step, and the exact target is set at the
 * end. A time of 0 or less skips the loop and jumps there at once, without a look at the token.
 */
#include "player/stage/CameraManager.h"

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Frame.h"
#include "player/clocks/TimeProvider.h"

namespace Plumvine::Episode
{

CameraManager::CameraManager(Ref<Camera> mainCamera, Ref<SceneObject> rootTargetTransform)
    : m_mainCamera(std::move(mainCamera))
    , m_rootTargetTransform(std::move(rootTargetTransform))
{
}

Task<> CameraManager::ChangeFocus(Vec3 target, float scale, float time, Ref<ITimeProvider> timeProvider, CancellationToken token)
{
    auto const root = m_rootTargetTransform;
    auto const startScale = root->Scale();
    auto const startPosition = root->WorldPosition();
    Vec2 const endScale{scale, scale};

    for (auto elapsed = 0.f; elapsed < time; elapsed += timeProvider->DeltaTime())
    {
        co_await Frame::AfterUpdates();
        // Checked right after the wait, since both can change while the coroutine is suspended.
        if (token.IsCancelled() || IsDestroyed())
            co_return;
        auto const share = elapsed / time;
        // Eases in and out: a quarter of the time gives 0.0625 * 2.5 = 0.156 of the way, half
        // gives 0.5.
        auto const eased = share * share * (3 - 2 * share);
        root->SetScale(startScale + (endScale - startScale) * eased);
        root->SetWorldPosition(startPosition + (target - startPosition) * eased);
    }
    root->SetScale(endScale);
    root->SetWorldPosition(target);
}

}
