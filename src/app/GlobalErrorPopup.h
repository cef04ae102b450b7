#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Signal.h"
#include "foundation/enums/ErrorCode.h"

#include <string>

namespace Corvelle::UI
{
class UIPopup;
class UIService;
}

namespace Plumvine
{

// Where every server or network error ends that no caller handles. Screens reach it by App::Get.
class GlobalErrorPopup final : public Object
{
public:
    explicit GlobalErrorPopup(Ref<UIService>);

    // While the dialog is open, further errors are dropped. A banned account, an outdated app and an expired sign-in have exits of their
    // own; for every other code the callback runs when the dialog has closed.
    void OnPopupServerError(int errorCode, std::string const& errorMessage, Callback<> onClick = {});

    static std::string GetMessageText(ErrorCode, std::string const& errorMessage);

private:
    void OnClosed(ErrorCode, Callback<> const& onClick);

    Ref<UIService> m_uiService;
    Ref<UIPopup> m_globalErrorPopup;
};

}
