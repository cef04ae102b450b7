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

// A background line in its row.
class BackgroundWidget final : public Component
{
public:
    void UpdateUI(BackgroundScriptModel const&);

private:
    Ref<BackgroundPicture> m_picture;
    Ref<Screens::WorkshopDataCheckIcon> m_pictureCheckIcon;
    Ref<Screens::WorkshopDataCheckIcon> m_settingCheckIcon;
    Ref<SceneObject> m_keepCharacter;
    Ref<Text> m_nameText;
    Ref<SceneObject> m_music;
    Ref<Text> m_musicText;

    TRELLIS_DESCRIBE(BackgroundWidget, m_picture, m_pictureCheckIcon, m_settingCheckIcon, m_keepCharacter, m_nameText, m_music, m_musicText)
};

}
