#pragma once

#include "engine/Controls.h"
#include "player/tweens/TweenHost.h"

#include <string>

namespace Plumvine::Episode
{

// The root of a title cover's template: it writes the two titles and plays the tweens below it.
class TitleCoverView final : public TweenHost
{
public:
    std::string const& NovelTitle() const { return m_novelTitleText; }
    std::string const& EpisodeTitle() const { return m_episodeTitleText; }

    // The animated content stays hidden either way, until a play has given its parts their start values.
    void SetVisibility(bool isVisible);

    // A title that a type-writer tween will write starts empty, and the tweens that wait for it start that much later.
    void SetText(std::string novelTitle, std::string episodeTitle);

    Task<> PlayAsync(CancellationToken);

private:
    Ref<SceneObject> m_visibility;
    Ref<Text> m_novelTitle;
    Ref<Text> m_episodeTitle;

    std::string m_novelTitleText;
    std::string m_episodeTitleText;

    TRELLIS_DESCRIBE(TitleCoverView, m_visibility, m_novelTitle, m_episodeTitle)
};

}
