#pragma once

#include "core/Namespaces.h"
#include "core/ObjectSwitcher.h"
#include "engine/Controls.h"
#include "engine/controls/Button.h"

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
    struct ButtonGroup
    {
        Ref<SceneObject> m_container;
        Ref<Text> m_text;

        void SetActive(bool) const;

        TRELLIS_DESCRIBE(ButtonGroup, m_container, m_text);
    };

    struct Button_Slider : ButtonGroup
    {
        Ref<Image> m_slider;
        int m_secondsLeft = 0;

        // The share of the countdown at the end that has passed.
        void SetSliderValue(float rate);

        TRELLIS_DESCRIBE(Button_Slider, m_container, m_text, m_slider);
    };

    // Completed is the last episode of a finished novel.
    void Setup(bool isCompleted);
    void SetState(ContinueButtonState);
    Button_Slider& LastAutoSceneButtonGroup() { return m_lastautoSceneGroup; }

private:
    ButtonGroup m_normalGroup;
    ButtonGroup m_autoPlayGroup;
    ButtonGroup m_lastSceneGroup;
    Button_Slider m_lastautoSceneGroup;
    ObjectSwitcher<ButtonGroup> m_groups; // In the order of the states.

    TRELLIS_DESCRIBE(ContinueButtonWidget, m_normalGroup, m_autoPlayGroup, m_lastSceneGroup, m_lastautoSceneGroup);
};

}
