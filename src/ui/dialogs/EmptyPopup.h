#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIPopup.h"

namespace Corvelle::UI
{

class EmptyPopup;

struct EmptyPopupParameter
{
    Callback<EmptyPopup&> OnClickBackground; // Also the back key.
};

UI_VIEW(EmptyPopup, EmptyPopupParameter, "Popup/EmptyPopup");

// Shows nothing and takes every touch. It never closes itself.
class EmptyPopup final : public UIPopup, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void OnClickBackground();
    void OnClose() override { OnClickBackground(); }

private:
    Ref<Button> m_backgroundButton;

    TRELLIS_DESCRIBE(EmptyPopup, m_backgroundButton)
};

}
