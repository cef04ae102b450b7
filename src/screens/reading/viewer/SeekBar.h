#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/controls/Slider.h"

namespace Plumvine::Screens
{

// The played share of an episode as a slider and in per cent. While the reader holds it, it shows the finger and not the playback.
class SeekBar final : public Component
{
public:
    void ShowProgress(float share);
    void SetInteractable(bool isInteractable) { m_slider->SetInteractable(isInteractable); }

    // The slider was released somewhere else than where it was taken.
    Signal<float> Sought;

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnReleased();
    void ShowValue(float share);

    Ref<Slider> m_slider;
    Ref<Text> m_percentageText;
    float m_played = 0;
    float m_valueAtPress = 0;

    TRELLIS_DESCRIBE(SeekBar, m_slider, m_percentageText)
};

}
