#pragma once

#include "engine/Controls.h"
#include "engine/objects/Component.h"
#include "models/scripts/EpisodeScriptModel.h"

namespace Plumvine::Screens
{
class WorkshopDataCheckIcon;
}

namespace Plumvine::Workshop
{

class BackgroundPicture;
class EpisodeScriptItemRightButton;

// A background line in its row.
class BackgroundWidget final : public Component
{
public:
    void UpdateUI(BackgroundScriptModel const&);

private:
    struct LeftButton
    {
        Ref<BackgroundPicture> ButtonImage;
        Ref<Screens::WorkshopDataCheckIcon> DataCheckIcon;

        void SetThumbnail(int backgroundId, int effectId) const;

        TRELLIS_DESCRIBE(LeftButton, ButtonImage, DataCheckIcon)
    };

    LeftButton m_leftButton;
    Ref<EpisodeScriptItemRightButton> m_settingButton;
    Ref<SceneObject> m_keepCharacter;
    Ref<SceneObject> m_slash;
    Ref<Text> m_nameText;
    Ref<SceneObject> m_music;
    Ref<Text> m_musicText;

    TRELLIS_DESCRIBE(BackgroundWidget, m_leftButton, m_settingButton, m_keepCharacter, m_slash, m_nameText, m_music, m_musicText)
};

}
