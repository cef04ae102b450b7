/*
 * Fills the message with its text and shows one of two icons, the flag picking which and hiding
 * the other.
 */
#include "screens/common/lists/EmptyListMessage.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(EmptyListMessage);

void EmptyListMessage::Setup(bool useWorkshop, std::string_view text)
{
    m_workshopEmptyIcon->SetActive(useWorkshop);
    m_libraryEmptyIcon->SetActive(!useWorkshop);
    m_text->SetText(text);
}

}
