/*
 * Switches the identity row between its invitation and its verified look, from the current
 * parameter.
 */
#include "screens/account/menu/MenuButtonItem_Identity.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(MenuButtonItem_Identity);

void MenuButtonItem_Identity::OnLocalize()
{
    MenuButtonItem::OnLocalize();
    Reset();
}

void MenuButtonItem_Identity::Reset()
{
    auto const& identity = ParameterAs<IdentityParameter>();
    m_ReadObject->SetActive(!identity.IsVertify);
    m_arrowObject->SetActive(!identity.IsVertify);
    m_CompletedObject->SetActive(identity.IsVertify);
    // The texts are written in either state, and a blank key leaves its label as it was.
    SetText(m_readText, identity.ReadTextKey);
    SetText(m_completedText, identity.CompletedTextKey);
    // An expiry on 5 April 2031 is passed as 2031-04-05.
    SetText(m_expireText, {identity.ExpireTextKey, Format("{0:yyyy-MM-dd}", identity.ExpireDate)});
}

}
