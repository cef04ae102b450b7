#pragma once

#include "ui/UIPopup.h"
#include "ui/dialogs/NoticeUIParameter.h"

namespace Corvelle::UI
{

class AlertMessageContainer;

class NoticePopup final : public UIPopup, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void OnClose() override;

private:
    void SetUpInput(NoticeUIParameter::InputParameter const&);
    void OnConfirm();

    Ref<SceneObject> m_viewRect;
    Ref<Text> m_titleText;
    Ref<Text> m_messageText;
    Ref<Text> m_confirmText;
    Ref<Text> m_cancelText;
    Ref<Button> m_confirmBtn;
    Ref<Button> m_cancelBtn;
    Ref<Button> m_backgroundCancelBtn;
    Ref<SceneObject> m_inputContainer;
    Ref<InputField> m_inputField;
    Ref<AlertMessageContainer> m_alertContainer;
    Callback<> m_onClickCancel;

    TRELLIS_DESCRIBE(NoticePopup, m_viewRect, m_titleText, m_messageText, m_confirmText, m_cancelText, m_confirmBtn, m_cancelBtn,
        m_backgroundCancelBtn, m_inputContainer, m_inputField, m_alertContainer)
};

}
