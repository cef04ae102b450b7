#pragma once

#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

namespace Plumvine::Workshop
{

struct BackgroundSettings
{
    bool KeepCharacter = false;
    bool IsTransition = false;
    int BgmId = 0;
    int EffectId = 0;

    bool operator==(BackgroundSettings const&) const = default;
};

// The screen answers with BackgroundSettings.
struct BackgroundSettingsScreenParameter
{
    int BackgroundId = 0; // The effects are shown over it.
    BackgroundSettings Settings;
};

UI_VIEW(BackgroundSettingsScreen, BackgroundSettingsScreenParameter, Const::UI::Path::WORKSHOP_BACKGROUND_SETTINGS_SCREEN_PATH);

}
