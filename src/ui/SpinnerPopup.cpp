#include "ui/SpinnerPopup.h"

#include "engine/layout/ComponentRegistry.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(SpinnerPopup);

void SpinnerPopup::OnSetup(UIParameter const& parameter)
{
    UIPopup::OnSetup(parameter);
    auto const type = ParameterAs<SpinnerPopupParameter>().Type;
    m_defaultSpinner->SetActive(type == SpinnerType::Default);
    m_iconOnlySpinner->SetActive(type == SpinnerType::IconOnly);
    m_invisibleSpinner->SetActive(type == SpinnerType::Invisible);
}

}
