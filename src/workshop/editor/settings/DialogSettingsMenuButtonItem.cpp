#include "workshop/editor/settings/DialogSettingsMenuButtonItem.h"

#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/common/WorkshopDataCheckIcon.h"
#include "workshop/editor/common/EpisodeScriptItemPosition.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(DialogSettingsMenuButtonItem);
TRELLIS_COMPONENT(DialogSettingsMenuPositionButtonItem);

void DialogSettingsMenuButtonItem::SetEnable(bool enable)
{
    SetInteractable(enable);
    m_choice->SetActive(enable);
    m_offText->Node().SetActive(!enable);
}

void DialogSettingsMenuButtonItem::SetArrowText(std::string_view enableText, std::string_view disableText)
{
    m_arrowText->SetText(enableText);
    m_arrowText->Node().SetActive(!enableText.empty());
    m_offText->SetText(disableText);
}

void DialogSettingsMenuButtonItem::SetArrowColor(Color colour)
{
    m_arrow->SetColour(colour);
}

void DialogSettingsMenuButtonItem::DataCheck(bool errorCheck)
{
    m_dataCheckIcon->DataCheckManual(errorCheck);
    m_dataCheckIcon->Node().SetActive(errorCheck);
}

void DialogSettingsMenuPositionButtonItem::SetPosition(CharacterPosition position)
{
    m_positions->SetPosition(position);
}

}
