/*
 * Turns the position that the script gave a speaker into the one to look at on the present stage,
 * and hands it to the camera manager. The target is worked out when ExecuteAsync is called, so it
 * depends on who is visible at that moment.
 */
#include "player/commands/CameraFocusCommand.h"

#include "player/Engine.h"
#include "player/stage/CameraManager.h"
#include "player/stage/CharacterManager.h"

namespace Plumvine::Episode
{

CameraFocusCommand::CameraFocusCommand(Ref<Engine> engine, int64_t characterId, std::optional<Vec3> targetPosition, float scale, float time)
    : m_engine(std::move(engine))
    , m_characterId(characterId)
    , m_targetPosition(targetPosition)
    , m_scale(scale)
    , m_time(time)
{
}

Task<> CameraFocusCommand::ExecuteAsync(CancellationToken token, bool isSkip)
{
    if (isSkip || !m_targetPosition)
        return Task<>::Completed();
    return m_engine->GetService<ICameraManager>()->ChangeFocus(
        TargetOnThisStage(), m_scale, m_time, m_engine->DefaultClock(), std::move(token));
}

// Reads the optional position without a check, so the caller has to make sure that there is one,
// as ExecuteAsync does.
Vec3 CameraFocusCommand::TargetOnThisStage() const
{
    auto const& configuration = m_engine->GetConfiguration();
    auto const characters = m_engine->GetService<ICharacterManager>();
    auto target = *m_targetPosition;

    // One character stands in the middle and two stand at fixed places, whatever their lines say.
    auto const visibleCount = characters->Visible().size();
    // With two on stage, an X of 3 and a scale of 0.5 give 1.5. With three or more, X stays as
    // scripted.
    if (visibleCount == 1)
        target.X = 0;
    else if (visibleCount == 2)
        target.X *= configuration.CharacterDistanceScaleWhenTwo;

    if (configuration.ApplyFocusYOffsetOrigin && m_characterId > 0)
    {
        // The figure's own offset replaces the scripted Y: an offset of 1.5 with an origin of 1.25
        // gives 0.25. Without a visual the scripted Y stays.
        if (auto const* const speaker = characters->VisualOf(m_characterId))
            target.Y = speaker->PositionYOffset() - configuration.FocusYOffsetOrigin;
    }
    return target;
}

}
