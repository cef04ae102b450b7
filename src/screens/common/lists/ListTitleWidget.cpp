/*
 * Sets a title and its subtitle, and hides the subtitle when it is blank, so that even one of a
 * single space goes.
 */
#include "screens/common/lists/ListTitleWidget.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ListTitleWidget);

void ListTitleWidget::UpdateUI(std::string_view title, std::string_view subtitle)
{
    m_titleText->SetText(title);
    m_subTitleText->SetText(subtitle);
    m_subTitleText->Node().SetActive(!IsEmptyOrWhiteSpace(subtitle));
}

}
