#include "workshop/editor/pickers/PickerCell.h"

#include "engine/controls/ControlState.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/common/WorkshopDataCheckIcon.h"
#include "workshop/editor/common/BackgroundPicture.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(PickerCell);

void PickerCell::SetName(std::string_view name)
{
    m_nameText->SetText(name);
    m_nameText->Node().SetActive(!name.empty());
}

void PickerCell::SetSelected(bool enabled)
{
    ShowState(Node(), ControlState::On, enabled);
}

void PickerCell::DataCheck(bool errorCheck)
{
    m_dataCheckIcon->DataCheckManual(errorCheck);
}

}
