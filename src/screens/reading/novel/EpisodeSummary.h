#pragma once

#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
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
    Ref<NovelCoverView> m_cover;
    Ref<SceneObject> m_upIcon;
    Ref<Text> m_episodeTitleText;
    Ref<Text> m_publishedTimeText;
    Ref<Text> m_downloadBytesText;

    TRELLIS_DESCRIBE(EpisodeSummary, m_cover, m_upIcon, m_episodeTitleText, m_publishedTimeText, m_downloadBytesText);
};

}
