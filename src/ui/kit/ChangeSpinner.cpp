#include "ui/kit/ChangeSpinner.h"

#include "ui/SpinnerPopup.h"

namespace Corvelle::UI
{

void ChangeSpinner::Set(Ref<UIService> service, std::optional<SpinnerType> wanted)
{
    m_service = std::move(service);
    m_wanted = wanted;
    Refresh();
}

void ChangeSpinner::Refresh()
{
    if (!m_service)
        return;
    auto const isWanted = m_wanted && IsActiveAndEnabled();
    if (isWanted && !m_popup)
        m_popup = m_service->ShowPopup<SpinnerPopup>({.Type = *m_wanted});
    else if (!isWanted)
        m_service->ClosePopup(std::exchange(m_popup, nullptr));
}

}
