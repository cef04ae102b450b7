/*
 * Sets each listed object active or inactive in one call and passes over references that are
 * empty.
 */
#include "screens/common/lists/DimObjectsConnecter.h"

#include "engine/layout/ComponentRegistry.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(DimObjectsConnecter);

void DimObjectsConnecter::UpdateUI(bool isActive)
{
    for (auto const& object : m_dimObjects)
    {
        if (object)
            object->SetActive(isActive);
    }
}

}
