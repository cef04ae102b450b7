#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIParameter.h"

namespace Corvelle::UI
{

class DialogPopup;
class UIBase;

// Makes a view for a slot of the dialog, or none. It runs while the dialog is set up.
using DialogViewBuilder = std::function<Ref<UIBase>(DialogPopup&)>;

struct DialogPopupParameter
{
    DialogViewBuilder TopGroupBuilder;
    DialogViewBuilder ContentGroupBuilder;
    DialogViewBuilder BottomGroupBuilder;
    Callback<DialogPopup&> OnClickBackground; // Also the back key.
};

UI_VIEW(DialogPopup, DialogPopupParameter, "Popup/DialogPopup");

}
