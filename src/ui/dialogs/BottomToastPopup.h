#pragma once

#include "engine/tasks/Task.h"
#include "ui/UIPopup.h"
#include "ui/dialogs/BottomToastPopupParameter.h"

namespace Corvelle::UI
{

class Toast_Mini;

// Closes itself when its toast has gone. The back key, and touches beside the toast, reach what lies below.
class BottomToastPopup final : public UIPopup, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void Show() override;
    bool CanHandleClose() const override { return false; }

private:
    Task<> RunToastAsync(BottomToastPopupParameter);

    Ref<SceneObject> m_mask;
    Ref<Toast_Mini> m_toast;

    TRELLIS_DESCRIBE(BottomToastPopup, m_mask, m_toast)
};

}
