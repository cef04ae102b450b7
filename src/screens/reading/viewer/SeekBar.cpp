#include "screens/reading/viewer/SeekBar.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

#include <fmt/format.h>

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(SeekBar);

void SeekBar::OnCreated()
{
    m_slider->ValueChanged.Connect(this, [this](float share) { ShowValue(share); });
    m_slider->Released.Connect(this, [this] { OnReleased(); });
}

void SeekBar::OnEnabled()
{
    ShowProgress(m_played);
}

void SeekBar::ShowProgress(float share)
{
    m_played = share;
    if (m_slider->IsPressed())
        return;
    m_valueAtPress = share;
    ShowValue(share);
}

void SeekBar::OnReleased()
{
    auto const released = m_slider->Value();
    if (std::exchange(m_valueAtPress, released) == released)
        ShowProgress(m_played);
    else
        Sought(released);
}

void SeekBar::ShowValue(float share)
{
    m_slider->SetValueWithoutNotify(share);
    m_percentageText->SetText(fmt::format("{}%", static_cast<int>(share * 100)));
}

}
