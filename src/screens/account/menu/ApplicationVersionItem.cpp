/*
 * Adds the version to a menu row once the base has written the title, falling back to 0.0.0
 * without one.
 */
#include "screens/account/menu/ApplicationVersionItem.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ApplicationVersionItem);

void ApplicationVersionItem::OnLocalize()
{
    MenuItem::OnLocalize();
    SetText(m_versionText, {"USER_TEXT_VERSION_DESC", ParameterAs<ApplicationVersionItemParameter>().Version.value_or("0.0.0")});
}

}
