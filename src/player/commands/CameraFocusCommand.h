#pragma once

#include "engine/base/Geometry.h"
#include "player/commands/Command.h"

#include <optional>

namespace Plumvine::Episode
{

// Zooms in for a line and shifts the stage a little towards its speaker. Without a target, and in a replay, it does nothing.
class CameraFocusCommand final : public Command
{
public:
    CameraFocusCommand(Ref<Engine>, int64_t characterId, std::optional<Vec3> targetPosition, float scale, float time);

    Task<> ExecuteAsync(CancellationToken, bool isSkip) override;

private:
    Vec3 TargetOnThisStage() const;

    Ref<Engine> m_engine;
    int64_t m_characterId;
    std::optional<Vec3> m_targetPosition;
    float m_scale;
    float m_time;
};

}
