#include "ui/controls/RepeatButton.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(RepeatButton);

void RepeatButton::OnPointerDown(PointerEvent& event)
{
    Button::OnPointerDown(event);
    m_repeatCount = 0;
    Run(HoldAsync(++m_pressCount));
}

void RepeatButton::OnPointerClick(PointerEvent& event)
{
    if (m_repeatCount == 0)
        Button::OnPointerClick(event);
}

Task<> RepeatButton::HoldAsync(int press)
{
    auto untilClick = m_delay;
    while (IsPressed() && press == m_pressCount)
    {
        if (untilClick <= 0)
        {
            untilClick += m_interval;
            ++m_repeatCount;
            Click();
        }
        co_await Frame::Next(DestroyToken());
        untilClick -= Time::UnscaledDelta();
    }
}

}
