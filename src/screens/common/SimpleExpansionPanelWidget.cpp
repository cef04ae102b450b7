#include "screens/common/SimpleExpansionPanelWidget.h"

#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/common/lists/ListTitleWidget.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(SimpleExpansionPanelWidget);

void SimpleExpansionPanelWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<SimpleExpansionPanelWidgetParameter>();
    m_listTitleViewWidget->UpdateUI(settings.ListTitleText);
    m_textBoxWidget->OnSetup(settings.TextBoxWidgetParam);
    m_toggle->SetOnWithoutNotify(false);
    SetExpanded(false);

    m_toggle->ValueChanged.DisconnectAll();
    m_toggle->ValueChanged.Connect(this,
        [this, onToggle = settings.OnToggle](bool isOn)
        {
            SetExpanded(isOn);
            onToggle(isOn);
        });
}

void SimpleExpansionPanelWidget::SetExpanded(bool isExpanded)
{
    m_panelRoot->SetActive(isExpanded);
    m_toggleObject->SetRotation(isExpanded ? 180 : 0);
}

}
