#pragma once

#include "engine/tween/TweenGroup.h"
#include "ui/UIPopup.h"
#include "ui/dialogs/OptionPopupParameter.h"

namespace Trellis
{
class LayoutGroup;
}

namespace Corvelle::UI
{

class TextButton;

// A sheet of options that slides up from the lower edge. An option runs its action before the sheet slides away.
class WorkshopOptionPopup final : public UIPopup, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void Show() override;
    void OnClickClose() override;
    void OnClose() override { OnClickClose(); }

private:
    void AddOption(OptionPopupParameter::ButtonProps const&);
    Task<> SlideAsync(float to);
    Task<> SlideOutAsync();

    Ref<LayoutGroup> m_container;
    Ref<TextButton> m_button;
    Ref<Button> m_cancelButton;
    Ref<Button> m_background;
    TweenGroup m_slide{this};
    bool m_isClosing = false;

    TRELLIS_DESCRIBE(WorkshopOptionPopup, m_container, m_button, m_cancelButton, m_background)
};

}
