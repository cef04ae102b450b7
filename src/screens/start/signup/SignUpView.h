/*
 * Declares the form on which a new user signs up. It owns a presenter, takes its scene references
 * through TRELLIS_DESCRIBE, and splits its setup into one binding method for each part of the
 * form: buttons, credentials, nickname and terms.
 */
#pragma once

#include "ui/UIBase.h"

namespace Corvelle::UI
{
// A forward declaration is enough for this type and the four below, as the header names them only
// inside Ref or Owned or as a reference parameter.
class SoftKeyboardOffset;
}

namespace Plumvine::Screens
{

class SignUpPresenter;
class SignUpTermToggle;
class WarningMessageWidget;
struct SignUpVerdict;

// Takes a SignUpViewUIParameter. For a social account it asks for the nickname and the terms alone.
class SignUpView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void BindButtons();
    void BindCredentials();
    void BindNickname();
    void BindTerms();
    void SetInputFieldVisibleState();
    void SetDuplicatedEmailButtonState(bool isInteractable);
    void SetDuplicatedNickNameButtonState(bool isInteractable);
    void OnTermsToggleChange();
    void OnNicknameShown();
    void OnNicknameChanged(std::string const&);
    void SetNickname(std::string_view);
    void OnNicknameEdited(std::string const&);
    void SetErrorMessage(SignUpVerdict const&);

    Ref<SceneObject> m_credentials;
    Ref<InputField> m_emailInputField;
    Ref<InputField> m_passwordInputField;
    Ref<InputField> m_passwordConfirmInputField;
    Ref<InputField> m_nicknameInputField;
    std::vector<Ref<Text>> m_passwordMaxTexts;
    Ref<Text> m_passwordConditionText;
    Ref<Text> m_nicknameConditionText;
    Ref<SoftKeyboardOffset> m_nicknameOffset;
    Ref<Button> m_emailCheckButton;
    Ref<Button> m_nicknameCheckButton;
    Ref<WarningMessageWidget> m_warningMessage;
    Ref<SignUpTermToggle> m_agreeAllToggle;
    Ref<SceneObject> m_termsContainer;
    Ref<Button> m_signUpButton;

    Owned<SignUpPresenter> m_presenter;
    // Lives beside the presenter as plain runtime state of the view.
    std::string m_oldnicknameStr;

    // Lists the scene references, the vector of texts included. The presenter and m_oldnicknameStr
    // stay out, since they come into being while the view runs.
    TRELLIS_DESCRIBE(SignUpView, m_credentials, m_emailInputField, m_passwordInputField, m_passwordConfirmInputField, m_nicknameInputField,
        m_passwordMaxTexts, m_passwordConditionText, m_nicknameConditionText, m_nicknameOffset, m_emailCheckButton, m_nicknameCheckButton,
        m_warningMessage, m_agreeAllToggle, m_termsContainer, m_signUpButton)
};

}
