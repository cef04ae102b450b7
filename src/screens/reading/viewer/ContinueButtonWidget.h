#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/controls/Button.h"

#include <vector>

namespace Plumvine::Screens
{

enum class ContinueButtonState
{
    Normal,
    AutoPlay,
    LastScene,
    LastAutoScene,
};

// The button below the player. It takes no taps while auto play is reading.
class ContinueButtonWidget final : public Button
{
public:
    // Completed is the last episode of a finished novel.
    void Setup(bool isCompleted);
    void SetState(ContinueButtonState);
    // The share of the countdown at the end that has passed.
    void SetSliderValue(float rate);

private:
    std::vector<Ref<SceneObject>> m_groups; // One for each state.
    Ref<Text> m_lastSceneText;
    Ref<Image> m_slider;
    Ref<Text> m_countdownText;
    int m_secondsLeft = 0;

    TRELLIS_DESCRIBE(ContinueButtonWidget, m_groups, m_lastSceneText, m_slider, m_countdownText);
};

}
