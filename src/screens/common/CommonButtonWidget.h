#pragma once

#include "engine/base/Enum.h"
#include "engine/objects/Signal.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

TRELLIS_ENUM(CommonButtonStyle, int, ENABLE_A, ENABLE_B, ENABLE_DARK, DISABLE_A, DISABLE_B, DISABLE_DARK);

struct CommonButtonWidgetParameter
{
    std::string Tag; // For the caller's own bookkeeping.
    CommonButtonStyle Style = CommonButtonStyle::ENABLE_A;
    std::string MainText;
    std::string SubText;
    Callback<> OnClick;
};

UI_VIEW(CommonButtonWidget, CommonButtonWidgetParameter, "UI/Widget/CommonButtonWidget");

// The standard button. Only the ENABLE styles take taps.
class CommonButtonWidget final : public UIBase
{
public:
    using StyleType = CommonButtonStyle;

    void OnSetup(UIParameter const&) override;
    void UpdateUI(StyleType, std::string_view mainText, std::string_view subText = {});
    // The style decides whether it takes taps; the colours stay.
    void SetButtonClick(StyleType, Callback<> onClick);

    bool Interactable() const;
    void SetInteractable(bool);

private:
    Ref<Button> m_button;
    Ref<Image> m_image;
    Ref<Text> m_mainText;
    Ref<Text> m_subText;

    TRELLIS_DESCRIBE(CommonButtonWidget, m_button, m_image, m_mainText, m_subText)
};

}
