#include "ui/controls/RepeatButton.h"

#include "engine/input/Input.h"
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
            if (m_repeatCount++ == 0 && !Input::IsSelectedBehindCover())
                Input::Select(nullptr); // As before a click: a field may hold what this button is about to change.
            Click();
        }
        co_await Frame::Next(DestroyToken());
        untilClick -= Time::UnscaledDelta();
    }
}

}
