#include "screens/common/WorkshopDataCheckIcon.h"

#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(WorkshopDataCheckIcon);

void WorkshopDataCheckIcon::DataCheckManual(bool errorCheck)
{
    m_icon->Node().SetActive(errorCheck);
}

}
