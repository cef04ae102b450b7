/*
 * Shows or hides an alert made of an icon and a text, the first icon coming from the parameter.
 */
#include "screens/common/novel/NovelAlertInfoWidget.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "ui/controls/icons/Icon32Widget.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelAlertInfoWidget);

void NovelAlertInfoWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_iconWidget->OnSetup(ParameterAs<NovelAlertInfoWidgetParameter>().IconParam);
}

void NovelAlertInfoWidget::UpdateUI(bool isActive, std::string_view text, std::optional<Icon32Type> changeIconType)
{
    Node().SetActive(isActive);
    m_text->SetText(text);
    // Without a type the icon of the last change stays; it does not return to that of the setup.
    if (changeIconType)
        m_iconWidget->UpdateUI_Icon(*changeIconType);
}

}
