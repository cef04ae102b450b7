#pragma once

#include "core/Shared.h"
#include "foundation/settings/UIPath.h"
#include "models/characters/CharacterModel.h"
#include "ui/UIParameter.h"

#include <cstdint>

namespace Plumvine::Workshop
{

struct AnimationChoice
{
    int64_t MotionId = 0;
    int64_t FacialId = 0;

    bool operator==(AnimationChoice const&) const = default;
};

// The screen answers with an AnimationChoice.
struct CharacterAnimationSelectScreenParameter
{
    Shared<Plumvine::CharacterModel> CharacterModel; // Without one the preview stays empty.
    AnimationChoice Animation;
};

UI_VIEW(CharacterAnimationSelectScreen, CharacterAnimationSelectScreenParameter,
    Const::UI::Path::WORKSHOP_CHARACTER_ANIMATION_SELECT_SCREEN_PATH);

}
