#include "ui/kit/BusySpinner.h"

#include "ui/SpinnerPopup.h"

namespace Corvelle::UI
{

void BusySpinner::Set(Ref<UIService> service, std::optional<SpinnerType> wanted)
{
    m_service = std::move(service);
    m_wanted = wanted;
    Refresh();
}

void BusySpinner::Refresh()
{
    if (!m_service)
        return;
    if (!m_wanted || !IsActiveAndEnabled())
        m_service->ClosePopup(std::exchange(m_popup, nullptr));
    else if (!m_popup)
        m_popup = m_service->ShowPopup<SpinnerPopup>({.Type = *m_wanted});
}

}
