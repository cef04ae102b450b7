/*
 * Draws the end scene and its countdown. The command's rate moves the slider and the number of
 * seconds, while full screen and auto play together decide which of these show. Setup ties these
 * subscriptions to m_subscribers, and SetupUI brings the texts from the host.
 */
#include "player/ending/EpisodeLastSceneView.h"

#include "engine/controls/ControlState.h"
#include "engine/controls/Slider.h"
#include "engine/format/Format.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/text/Text.h"
#include "player/ending/EpisodeLastSceneCommand.h"

#include <algorithm>

namespace Plumvine::Episode
{

TRELLIS_COMPONENT(EpisodeLastSceneView);

void EpisodeLastSceneView::Setup(
    EpisodeLastSceneCommand const& command, ReadOnlyProperty<bool> const& isFullScreen, ReadOnlyProperty<bool> const& autoPlay)
{
    // Replacing the owner ends the subscriptions tied to the former one; otherwise two commands
    // would write to the same slider.
    m_subscribers = Make<Object>();
    command.ElapsedTimeRate().Subscribe(m_subscribers.Get(), [this](float rate) { UpdateCountText(rate); });
    CombineLatest(isFullScreen.Values(), autoPlay.Values())
        .Subscribe(m_subscribers.Get(), [this](auto const& mode) { ShowMode(std::get<0>(mode), std::get<1>(mode)); });
}

void EpisodeLastSceneView::SetupUI(std::string_view episodeTitle, std::string_view notice, std::string countFormat)
{
    m_episodeTitle->SetText(episodeTitle);
    m_noticeText->SetText(notice);
    m_countdefaultMsg = std::move(countFormat);
    // Puts the new format on screen now instead of at the next change of the rate.
    UpdateCountText(0);
}

void EpisodeLastSceneView::SetCanvasView(bool isVisible)
{
    Node().SetOpacity(isVisible ? 1 : 0);
    SetTextsVisible(true);
}

void EpisodeLastSceneView::SetTextsVisible(bool isVisible)
{
    m_content->SetOpacity(isVisible ? 1 : 0);
}

void EpisodeLastSceneView::UpdateCountText(float rate)
{
    constexpr auto seconds = EpisodeLastSceneCommand::MAX_COUNT_SECOND;
    // With 3 seconds, rate 0 gives 3 + 1 = 4, clamped to 3; 0.5 gives 1 + 1 = 2; 1 gives 0 + 1 =
    // 1. The reader never sees 0 or 4.
    auto const secondsLeft = std::clamp(static_cast<int>((1 - rate) * seconds) + 1, 1, static_cast<int>(seconds));
    m_countSlider->SetValue(rate);
    m_countText->SetText(Format(m_countdefaultMsg, secondsLeft));
}

void EpisodeLastSceneView::ShowMode(bool isFullScreen, bool autoPlay)
{
    m_countSlider->Node().SetActive(isFullScreen && autoPlay);
    ShowState(m_countText->Node(), ControlState::On, autoPlay);
}

}
