#pragma once

#include "engine/base/Describe.h"

namespace Plumvine::Episode
{

// The tuning of the stage, stored in its layout. Lengths are stage units, times are seconds of the player's clock.
struct ScriptPlayerConfiguration
{
    float SpineCharacterScaleRatio = 0.6f;
    float SpineCharacterYOffset = -11;
    float CharacterWidth = 3;
    float CharacterDistance = 2.5f;
    float CharacterDistanceScaleWhenTwo = 0.6666f;
    float CharacterEasingTime = 0.3f;
    float CameraTargetDistance = 0.5f;
    float SpeakerScale = 1.1f;
    float FocusEasingTime = 0.1f;
    float FocusToCharacterScale = 1.4f;
    float FocusToNarrationScale = 1.3f;
    bool ApplyFocusYOffsetOrigin = false;
    float FocusYOffsetOrigin = 12.545f;
    float BgScale = 0.9f;

    TRELLIS_DESCRIBE(ScriptPlayerConfiguration, SpineCharacterScaleRatio, SpineCharacterYOffset, CharacterWidth, CharacterDistance,
        CharacterDistanceScaleWhenTwo, CharacterEasingTime, CameraTargetDistance, SpeakerScale, FocusEasingTime, FocusToCharacterScale,
        FocusToNarrationScale, ApplyFocusYOffsetOrigin, FocusYOffsetOrigin, BgScale)
};

}
