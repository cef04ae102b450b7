#include "ui/Spinner.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(Spinner);

void Spinner::Update()
{
    m_tick += Time::UnscaledDelta();
    if (m_tick < m_interval)
        return;
    m_tick = 0;
    auto& wheel = m_transform ? *m_transform : Node();
    wheel.SetRotation(std::fmod(wheel.Rotation() + m_degreesPerTick, 360.0f));
}

}
