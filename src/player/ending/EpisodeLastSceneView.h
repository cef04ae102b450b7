#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "engine/reactive/ReactiveProperty.h"

#include <string>
#include <string_view>

namespace Plumvine::Episode
{

class EpisodeLastSceneCommand;

// What covers the stage after the last line. Its texts are empty until the host gives them.
class EpisodeLastSceneView final : public Component
{
public:
    // Follows this command from now on, in place of any former one.
    void Setup(EpisodeLastSceneCommand const&, ReadOnlyProperty<bool> const& isFullScreen, ReadOnlyProperty<bool> const& autoPlay);

    // The title shows as it was written. {0} in the count format receives the seconds that are left.
    void SetupUI(std::string_view episodeTitle, std::string_view notice, std::string countFormat);

    void SetCanvasView(bool isVisible);

    // Clears the middle of the stage for what a host shows there. The scene always comes with its texts.
    void SetTextsVisible(bool);

private:
    void OnDestroyed() override { m_subscribers.Reset(); }

    void UpdateCountText(float rate);
    void ShowMode(bool isFullScreen, bool autoPlay);

    Ref<SceneObject> m_content;
    Ref<Text> m_episodeTitle;
    Ref<Text> m_noticeText;
    Ref<Text> m_countText;
    Ref<Slider> m_countSlider;

    std::string m_countdefaultMsg;
    Owned<Object> m_subscribers;

    TRELLIS_DESCRIBE(EpisodeLastSceneView, m_content, m_episodeTitle, m_noticeText, m_countText, m_countSlider)
};

using IEpisodeLastSceneView = EpisodeLastSceneView;

}
