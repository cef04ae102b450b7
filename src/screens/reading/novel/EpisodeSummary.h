#pragma once

#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "foundation/enums/ContentEnums.h"
#include "models/episodes/ContentEpisodeModel.h"

namespace Plumvine::Screens
{

class NovelCoverView;

// What a row of a novel's page and the card after an episode both tell of an episode, each in a layout of its own.
class EpisodeSummary final : public Component
{
public:
    void SetEpisode(ContentEpisodeModel const&);

private:
    struct StateIconWidget
    {
        Ref<SceneObject> m_newIcon;
        Ref<SceneObject> m_upIcon;

        void Set(ContentStateType) const;

        TRELLIS_DESCRIBE(StateIconWidget, m_newIcon, m_upIcon);
    };

    Ref<NovelCoverView> m_cover;
    StateIconWidget m_stateIcon;
    Ref<Text> m_episodeTitleText;
    Ref<Text> m_publishedTimeText;
    Ref<Text> m_downloadBytesText;

    TRELLIS_DESCRIBE(EpisodeSummary, m_cover, m_stateIcon, m_episodeTitleText, m_publishedTimeText, m_downloadBytesText);
};

}
