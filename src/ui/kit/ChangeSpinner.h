#pragma once

#include "core/CorvelleBehaviour.h"
#include "ui/SpinnerPopupParameter.h"

#include <optional>

namespace Corvelle::UI
{

class UIPopup;

// Behind UIBase::SetChanging. Changes of scene close no popups, so the spinner follows the activity of the view that wants it.
class ChangeSpinner final : public CorvelleBehaviour
{
public:
    void Set(Ref<UIService>, std::optional<SpinnerType> wanted);

private:
    void OnEnabled() override { Refresh(); }
    void OnDisabled() override { Refresh(); }
    void Refresh();

    Ref<UIService> m_service;
    std::optional<SpinnerType> m_wanted;
    Ref<UIPopup> m_popup;
};

}
