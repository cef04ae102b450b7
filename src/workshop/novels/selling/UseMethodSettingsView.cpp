#include "workshop/novels/selling/UseMethodSettingsView.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/common/content/DescriptionView.h"
#include "ui/controls/Switch.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(UseMethodSettingsView);
TRELLIS_COMPONENT(UseMethodSettingsFoldout);

void UseMethodSettingsView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<UseMethodSettingsViewParameter>();
    m_titleText->SetKey(settings.TitleLocalKey);
    m_description->OnSetup(Screens::DescriptionViewParameter{settings.DescriptionTextBuilders});
}

void UseMethodSettingsFoldout::OnCreated()
{
    SetOn(false, false);
    m_button->OnClick(this, [this] { OnClick(!m_isOn); });
}

void UseMethodSettingsFoldout::SetOn(bool isOn, bool animate)
{
    m_isOn = isOn;
    m_switch->SetOn(isOn, animate);
    m_foldingGroup->SetActive(isOn);
}

}
