#pragma once

#include "engine/base/Enum.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"
#include "ui/dialogs/DialogText.h"

namespace Corvelle::UI
{

class UIPopup;

// The two everyday dialogs.
//     auto const answer = co_await DialogPopupUtility::ShowConfirmPopup(Service(), LocalKey(key, count), DestroyToken());
//     ConfirmPopupResult::Ok)
namespace DialogPopupUtility
{

// Close is a tap beside the dialog, or the back key.
TRELLIS_ENUM(ConfirmPopupResult, int, Cancel, Ok, Close);

// Unlike in a DialogText, a bare string is the message itself; a key is written as a LocalKey.
struct Message
{
    template<class T>
        requires std::constructible_from<DialogText, T>
    Message(T message)
    {
        if constexpr (std::convertible_to<T, std::string_view>)
            Text = DialogText::Plain(std::string(message));
        else
            Text = std::move(message);
    }

    DialogText Text;
};

// These end as cancelled when the dialog cannot be shown, and when the token closes it.
Task<> ShowNoticePopup(UIService&, Message, CancellationToken = {});
Task<ConfirmPopupResult> ShowConfirmPopup(UIService&, Message, CancellationToken = {});

// The callback runs when the dialog has closed. The result is empty when it could not be shown.
Ref<UIPopup> ShowNoticePopup(UIService&, Message, Callback<> onClick);
Ref<UIPopup> ShowConfirmPopup(UIService&, Message, Callback<ConfirmPopupResult> onClick);

}

using DialogPopupUtility::ConfirmPopupResult;

}
