#pragma once

#include "engine/objects/Component.h"
#include "models/scripts/EpisodeScriptModel.h"
#include "ui/kit/LatestLoad.h"

namespace Plumvine::Screens
{
class WorkshopDataCheckIcon;
}

namespace Plumvine::Workshop
{

class EditorAssets;

// An illustration line in its row.
class IllustrationWidget final : public Component
{
public:
    void UpdateUI(IllustrationSource, EditorAssets const&);

private:
    void ShowTemplate(int64_t id);
    void ShowUpload(int64_t id, EditorAssets const&);

    Ref<RawImage> m_buttonImage;
    Ref<Screens::WorkshopDataCheckIcon> m_dataCheckIcon;
    LatestLoad m_load{this};

    TRELLIS_DESCRIBE(IllustrationWidget, m_buttonImage, m_dataCheckIcon)
};

}
