#include "workshop/novels/settlement/AdjustPremiumWriterListHeader.h"

#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(AdjustPremiumWriterListHeader);

void AdjustPremiumWriterListHeader::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_toggle->ValueChanged.Connect(this, ParameterAs<AdjustPremiumWriterListHeaderParameter>().OnToggle);
}

bool AdjustPremiumWriterListHeader::IsOpen() const
{
    return m_toggle->IsOn();
}

void AdjustPremiumWriterListHeader::UpdateUI_EmptyText(bool isShown)
{
    m_emptyObject->SetActive(isShown);
}

}
