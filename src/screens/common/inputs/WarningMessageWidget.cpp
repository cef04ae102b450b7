/*
 * Keeps the key of the last warning rather than its text, so that OnLocalize can look the text up
 * again and show or hide the line.
 */
#include "screens/common/inputs/WarningMessageWidget.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(WarningMessageWidget);

void WarningMessageWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    // A message set earlier survives a new setup, since its key is not reset here.
    OnLocalize();
}

void WarningMessageWidget::OnLocalize()
{
    auto const hasMessage = !m_lastErrorMessage.Value().empty();
    Node().SetActive(hasMessage);
    m_text->SetText(hasMessage ? UIService::GetString(m_lastErrorMessage) : "");
}

void WarningMessageWidget::SetMessage(LocalKey errorMessage)
{
    m_lastErrorMessage = std::move(errorMessage);
    OnLocalize();
}

}
