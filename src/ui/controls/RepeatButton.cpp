#include "ui/controls/RepeatButton.h"

#include "engine/input/Input.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(RepeatButton);

// It may act long before the release, at which editing ends, and a field may hold the very number that it changes.
void RepeatButton::OnPointerDown(PointerEvent& event)
{
    if (!Input::IsSelectedBehindCover())
        Input::Select(nullptr);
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
