#include "ui/controls/Dot.h"

#include "engine/layout/ComponentRegistry.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(Dot);

void Dot::OnSwitch(bool on)
{
    m_on->SetActive(on);
}

}
