#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIParameter.h"

#include <string>
#include <vector>

namespace Corvelle::UI
{

struct OptionPopupParameter
{
    enum class ButtonStyle
    {
        BLACK,
        WHITE,
    };

    struct ButtonProps
    {
        Callback<> OnClick;
        std::string LocalKey;
        ButtonStyle Style = ButtonStyle::BLACK;
    };

    std::vector<ButtonProps> Buttons;
};

UI_VIEW(WorkshopOptionPopup, OptionPopupParameter, "Popup/WorkshopOptionPopup");

}
