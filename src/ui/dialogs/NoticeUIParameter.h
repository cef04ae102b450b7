#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIParameter.h"

#include <optional>
#include <string>

namespace Corvelle::UI
{

// The button texts are localisation keys; all other texts show as they stand.
struct NoticeUIParameter
{
    struct InputParameter
    {
        std::string ConfirmText; // What must be typed, to the letter, before the confirm button counts.
        int InputCharacterLimit = 0;
        std::string InputHolderText;
        std::string AlertText;
    };

    std::string TitleText; // Empty for the usual title.
    std::string MessageText;
    bool Cancelable = false;
    std::string ConfirmButtonText = "COMMON_TEXT_CONFIRM";
    Callback<> OnClickConfirm;
    std::string CancelButtonText = "COMMON_TEXT_CANCEL";
    Callback<> OnClickCancel; // Also the background and the back key, even when there is no cancel button.
    std::optional<InputParameter> InputField;
    bool EnableBackgroundCancelButton = true;
};

UI_VIEW(NoticePopup, NoticeUIParameter, "Popup/NoticePopup");

}
