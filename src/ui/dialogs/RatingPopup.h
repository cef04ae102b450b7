#pragma once

#include "ui/UIPopup.h"
#include "ui/dialogs/RatingPopupParameter.h"

namespace Corvelle::UI
{

// Asks for a score with a row of stars that fill from the left.
class RatingPopup final : public UIPopup, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void OnClose() override { OnCancelClicked(); }

private:
    void OnValueChanged(float);
    void SyncValue();
    void OnOkClicked();
    void OnCancelClicked();

    Ref<Button> m_backgroundButton;
    Ref<SceneObject> m_outlineIcon;
    Ref<SceneObject> m_filledIcon;
    float m_iconWidth = 0;
    Ref<Slider> m_slider;
    Ref<Clip> m_rectMask;
    Ref<Text> m_valueText;
    Ref<Button> m_cancelButton;
    Ref<Button> m_okButton;

    int m_iconCount = 1;
    int m_maxValue = 1;
    int m_value = 1;

    TRELLIS_DESCRIBE(RatingPopup, m_backgroundButton, m_outlineIcon, m_filledIcon, m_iconWidth, m_slider, m_rectMask, m_valueText,
        m_cancelButton, m_okButton)
};

}
