#pragma once

#include "core/Shared.h"
#include "foundation/enums/EpisodeEnums.h"
#include "foundation/settings/UIPath.h"
#include "models/characters/CharacterModel.h"
#include "ui/UIParameter.h"

#include <cstdint>

namespace Plumvine::Workshop
{

struct DialogSettings
{
    bool IsSilent = false;
    bool IsVisible = false;
    CharacterPosition Position = CharacterPosition::Center;
    int64_t MotionId = -1;
    int64_t FacialId = -1;
    int64_t TextPrinterId = -1;

    bool operator==(DialogSettings const&) const = default;
};

// The screen answers with DialogSettings.
struct DialogSettingsScreenParameter
{
    Shared<Plumvine::CharacterModel> CharacterModel; // None when the line's character is gone.
    int CurrentBackgroundId = 0;
    DialogSettings Settings;
};

UI_VIEW(DialogSettingsScreen, DialogSettingsScreenParameter, Const::UI::Path::WORKSHOP_DIALOG_SETTINGS_SCREEN_PATH);

}
