/*
 * Shows the slash only between two visible texts; with one of them or none it is hidden.
 */
#include "screens/common/novel/ConnectedObjectPresenter.h"

#include "engine/layout/ComponentRegistry.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ConnectedObjectPresenter);

void ConnectedObjectPresenter::UpdateUI(bool isLeftVisible, bool isRightVisible)
{
    m_slashObject->SetActive(isLeftVisible && isRightVisible);
}

}
