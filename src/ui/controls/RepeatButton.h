#pragma once

#include "core/Namespaces.h"
#include "engine/controls/Button.h"

namespace Corvelle::UI
{

// A tap clicks once, on release. Holding it clicks after the delay and then at every interval, and no more on release.
class RepeatButton : public Button
{
public:
    float Delay() const { return m_delay; }
    void SetDelay(float seconds) { m_delay = std::max(seconds, 0.0f); }
    float Interval() const { return m_interval; }
    void SetInterval(float seconds) { m_interval = std::max(seconds, 0.0f); }

    void OnPointerDown(PointerEvent&) override;
    void OnPointerClick(PointerEvent&) override;

private:
    Task<> HoldAsync(int press);

    float m_delay = 1;
    float m_interval = 0.3f;

    int m_pressCount = 0;
    int m_repeatCount = 0;

    TRELLIS_DESCRIBE(RepeatButton, m_delay, m_interval)
};

}
