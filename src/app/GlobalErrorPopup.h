#pragma once

#include "core/Namespaces.h"
#include "engine/base/Guards.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Frame.h"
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

    // Until the task ends, only the errors with exits of their own open the dialog. It is for the refresh after a purchase, whose failure
    // would read as a failed purchase and lead the user to pay again. So would that of any other request at this moment.
    template<class T>
    Task<T> Quietly(Task<T> refresh)
    {
        Ref<GlobalErrorPopup> const self = this;
        ++m_quietTaskCount;
        Finally const unmute(
            [self]
            {
                if (self)
                    --self->m_quietTaskCount;
            });
        auto result = co_await std::move(refresh);
        co_await Frame::Next(); // The dialog hears of a failure after the request's waiter.
        co_return result;
    }

    static std::string GetMessageText(ErrorCode, std::string const& errorMessage);

private:
    void OnClosed(ErrorCode, Callback<> const& onClick);

    Ref<UIService> m_uiService;
    Ref<UIPopup> m_globalErrorPopup;
    int m_quietTaskCount = 0;
};

}
