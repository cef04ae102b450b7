#include "ui/dialogs/NoticePopup.h"

#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "ui/SoftKeyboardOffset.h"
#include "ui/controls/AlertMessageContainer.h"
#include "ui/controls/inputs/InputFieldAids.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(NoticePopup);

namespace
{

constexpr float widthWithInput = 896;

}

void NoticePopup::OnSetup(UIParameter const& parameter)
{
    UIPopup::OnSetup(parameter);
    SoftKeyboardOffset::ApplyHandler(m_viewRect.Get());
    auto const* const notice = parameter.TryAs<NoticeUIParameter>();
    if (!notice)
        return;

    if (!notice->TitleText.empty())
        m_titleText->SetText(notice->TitleText);
    m_messageText->SetText(notice->MessageText);
    m_confirmText->SetKey(notice->ConfirmButtonText);
    m_cancelText->SetKey(notice->CancelButtonText);
    m_cancelBtn->Node().SetActive(notice->Cancelable);
    m_backgroundCancelBtn->SetInteractable(notice->EnableBackgroundCancelButton);
    if (notice->InputField)
        SetUpInput(*notice->InputField);

    m_onClickCancel = notice->OnClickCancel;
    m_confirmBtn->OnClick(this, [this] { OnConfirm(); });
    m_cancelBtn->OnClick(this, [this] { OnClose(); });
    m_backgroundCancelBtn->OnClick(this, [this] { OnClose(); });
}

void NoticePopup::SetUpInput(NoticeUIParameter::InputParameter const& input)
{
    m_viewRect->SetSizeAlong(Axis::Horizontal, widthWithInput);
    m_inputContainer->SetActive(true);
    m_inputField->Placeholder()->SetText(input.InputHolderText);
    m_inputField->SetCharacterLimit(input.InputCharacterLimit);
    ClickAtEnter(*m_inputField, m_confirmBtn);
    m_alertContainer->ShownChanged.Connect(this, [this](bool isShown) { ShowState(m_inputField->Node(), ControlState::Error, isShown); });
}

void NoticePopup::OnConfirm()
{
    auto const& notice = ParameterAs<NoticeUIParameter>();
    if (!notice.InputField)
    {
        OnClickClose();
        notice.OnClickConfirm();
    }
    else if (m_inputField->GetText() == notice.InputField->ConfirmText)
    {
        notice.OnClickConfirm();
        OnClickClose();
    }
    else
    {
        m_alertContainer->UpdateMessage(notice.InputField->AlertText);
    }
}

void NoticePopup::OnClose()
{
    OnClickClose();
    m_onClickCancel();
}

}
