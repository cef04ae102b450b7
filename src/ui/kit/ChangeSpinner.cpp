#include "ui/kit/ChangeSpinner.h"

#include "engine/base/Guards.h"
#include "ui/SpinnerPopup.h"

namespace Corvelle::UI
{

void ChangeSpinner::Set(Ref<UIService> service, std::optional<SpinnerType> wanted)
{
    m_service = std::move(service);
    m_wanted = wanted;
    Refresh();
}

// Opening a popup ends the editing of a field, whose listeners may change what is wanted.
void ChangeSpinner::Refresh()
{
    if (!m_service || m_isOpening)
        return;
    auto const isWanted = [this] { return m_wanted && IsActiveAndEnabled(); };
    if (isWanted() && !m_popup)
    {
        auto const opening = Hold(m_isOpening);
        m_popup = m_service->ShowPopup<SpinnerPopup>({.Type = *m_wanted});
    }
    if (!isWanted())
        m_service->ClosePopup(std::exchange(m_popup, nullptr));
}

}
