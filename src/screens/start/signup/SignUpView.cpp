/*
 * Connects the controls of the sign-up form with its presenter. Texts and ticks go from the
 * controls to the presenter; the verdict and the states of three buttons come back through
 * subscriptions. The nickname takes a longer way than the other texts: it is filtered while it is
 * composed and typed, and m_oldnicknameStr keeps the last text that was accepted. OnSetup has to
 * make the presenter before it calls the binding methods, since they use it.
 */
#include "screens/start/signup/SignUpView.h"

#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/AppSettings.h"
#include "screens/common/ComponentUtility.h"
#include "screens/common/inputs/WarningMessageWidget.h"
#include "screens/start/signup/SignUpPresenter.h"
#include "screens/start/signup/SignUpTermToggle.h"
#include "ui/SoftKeyboardOffset.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(SignUpView);

namespace
{

// Looks at the text with its composition, so the hint goes as soon as a first syllable is begun
// and does not lie under it.
void ShowWhileEmpty(Ref<Text> const& hint, Ref<InputField> const& field)
{
    field->TextShown.Connect(hint.Get(), [hint, field] { hint->Node().SetActive(field->TextWithComposition().empty()); });
}

}

void SignUpView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    SoftKeyboardOffset::ApplyHandler(&Node());
    m_presenter = MakePresenter<SignUpPresenter>(&Service(), App::Get<Services::AccountService>(), ParameterAs<SignUpViewUIParameter>());
    m_warningMessage->OnSetup({});

    BindButtons();
    BindCredentials();
    BindNickname();
    SetInputFieldVisibleState();
    BindTerms();
    m_presenter->Verdict().Subscribe(this, [this](auto const& verdict) { SetErrorMessage(verdict); });
}

void SignUpView::BindButtons()
{
    m_emailCheckButton->OnClick(this, [this] { Run(ShowBusy(m_presenter->CheckDuplicatedEmail())); });
    m_nicknameCheckButton->OnClick(this, [this] { Run(ShowBusy(m_presenter->CheckDuplicatedNickName())); });
    m_signUpButton->OnClick(this, [this] { Run(ShowBusy(m_presenter->SignUp())); });
    m_presenter->RequiresEmailCheck().Subscribe(this, [this](bool isRequired) { SetDuplicatedEmailButtonState(isRequired); });
    m_presenter->RequiresNicknameCheck().Subscribe(this, [this](bool isRequired) { SetDuplicatedNickNameButtonState(isRequired); });
    m_presenter->CanSignUp().Subscribe(this, [this](bool canSignUp) { m_signUpButton->SetInteractable(canSignUp); });
}

void SignUpView::BindCredentials()
{
    // These three texts are passed on as typed; the presenter judges them and does not write back
    // to the fields.
    m_emailInputField->ValueChanged.Connect(this, [this](auto const& text) { m_presenter->Email.Set(text); });
    m_passwordInputField->ValueChanged.Connect(this, [this](auto const& text) { m_presenter->Password.Set(text); });
    m_passwordConfirmInputField->ValueChanged.Connect(this, [this](auto const& text) { m_presenter->PasswordConfirm.Set(text); });

    for (auto const& field : {m_passwordInputField, m_passwordConfirmInputField})
        field->SetCharacterLimit(AppSettings::PasswordMaxLength());
    // With a maximum of 20 this shows "/20".
    for (auto const& text : m_passwordMaxTexts)
        text->SetText(fmt::format("/{}", AppSettings::PasswordMaxLength()));
    m_passwordInputField->Placeholder()->SetText(GetString("REGISTER_TEXT_PASSWORD", AppSettings::PasswordMinLength()));
    m_passwordConditionText->SetText(GetString("REGISTER_TEXT_PASSWORD_FORM", AppSettings::PasswordMinLength()));
    ShowWhileEmpty(m_passwordConditionText, m_passwordInputField);
}

void SignUpView::BindNickname()
{
    constexpr float emailFormClearance = 236;
    constexpr float socialFormClearance = 72;
    // A sign-up through a provider hides the credentials, so the smaller clearance of 72 takes the
    // place of 236.
    m_nicknameOffset->SetValue(m_presenter->IsSocial() ? socialFormClearance : emailFormClearance);

    // One edit can be reported by more than one of these three signals, so each way compares with
    // the presenter's nickname before setting it.
    m_nicknameInputField->TextShown.Connect(this, [this] { OnNicknameShown(); });
    m_nicknameInputField->ValueChanged.Connect(this, [this](auto const& text) { OnNicknameChanged(text); });
    m_nicknameInputField->EndEdit.Connect(this, [this](auto const& text) { OnNicknameEdited(text); });
    m_nicknameConditionText->SetText(
        GetString("REGISTER_TEXT_NICKNAME_FORM", AppSettings::NicknameMinLength(), AppSettings::NicknameMaxLength()));
    ShowWhileEmpty(m_nicknameConditionText, m_nicknameInputField);
}

void SignUpView::BindTerms()
{
    for (auto const& term : SignUpPresenter::Terms())
    {
        auto const toggle = Instantiate<SignUpTermToggle>("Screens/Login/SignUpTermToggle", m_termsContainer.Get());
        toggle->SetTermInfo(term);
        toggle->CheckBox().ValueChanged.Connect(this, [this](bool) { OnTermsToggleChange(); });
        // Children are added in the order of Terms(), so a child's index is the one that SetTerm
        // expects.
        m_agreeAllToggle->AddChild(toggle);
    }
}

void SignUpView::SetInputFieldVisibleState()
{
    m_credentials->SetActive(!m_presenter->IsSocial());
}

void SignUpView::SetDuplicatedEmailButtonState(bool isInteractable)
{
    m_emailCheckButton->SetInteractable(isInteractable);
}

void SignUpView::SetDuplicatedNickNameButtonState(bool isInteractable)
{
    m_nicknameCheckButton->SetInteractable(isInteractable);
}

// The signal does not tell which box changed, so all ticks are sent again. Ticking the box above
// four unticked terms runs this four times, and only the last run sees all of them on.
void SignUpView::OnTermsToggleChange()
{
    auto const& toggles = m_agreeAllToggle->GetChildren();
    for (size_t index = 0; index < toggles.size(); ++index)
        m_presenter->SetTerm(index, toggles[index]->IsOn());
}

// A syllable that is still being composed counts, or a nickname of two would be called too short.
void SignUpView::OnNicknameShown()
{
    // Cut to the same limit as in OnNicknameChanged, so that both hand on the same nickname.
    auto const shown = ComponentUtility::GetStringByLength(m_nicknameInputField->TextWithComposition(), AppSettings::NicknameMaxBytes());
    // An empty text has to pass, or the presenter would not learn that the field was cleared. A
    // text that is not allowed is left for OnNicknameChanged to take back.
    if (shown.empty() || ComponentUtility::IsValidStr(shown))
        SetNickname(shown);
}

// A text that a nickname may not hold is taken back, and one that is too long is cut.
void SignUpView::OnNicknameChanged(std::string const& text)
{
    // Blanks alone count as no text, and the field is emptied below.
    if (IsEmptyOrWhiteSpace(text))
        m_oldnicknameStr.clear();
    else if (ComponentUtility::IsValidStr(text))
        m_oldnicknameStr = ComponentUtility::GetStringByLength(text, AppSettings::NicknameMaxBytes());

    // For a text that is not allowed neither branch above ran, so m_oldnicknameStr still holds the
    // former one: after "ann" was accepted, a refused text turns the field back to "ann". It is
    // written without a signal, which would call this method again.
    if (text != m_oldnicknameStr)
        m_nicknameInputField->SetTextWithoutNotify(m_oldnicknameStr);
    SetNickname(m_oldnicknameStr);
}

// Blanks around the text stay in the field until editing ends, so that the user can go on behind them.
void SignUpView::SetNickname(std::string_view text)
{
    // A blank typed after "ann" leaves the nickname as it was, so the server's answer that it is
    // free still holds.
    if (auto const nickname = TrimWhiteSpace(text); m_presenter->Nickname.Value() != nickname)
        m_presenter->Nickname.Set(std::string(nickname));
}

void SignUpView::OnNicknameEdited(std::string const& text)
{
    // What is taken out here also goes from the field, so that in the end it shows just what the
    // presenter holds.
    m_oldnicknameStr = TrimWhiteSpace(ComponentUtility::RemoveMiddlePoint(text));
    m_nicknameInputField->SetTextWithoutNotify(m_oldnicknameStr);

    // The same nickname set again would have to be checked again.
    if (m_presenter->Nickname.Value() != m_oldnicknameStr)
        m_presenter->Nickname.Set(m_oldnicknameStr);
}

// Sets the message and all four outlines from the one verdict, so the outline of a field that was
// wrong before goes when the verdict turns to another.
void SignUpView::SetErrorMessage(SignUpVerdict const& verdict)
{
    m_warningMessage->SetMessage(verdict.ErrorMessage);
    // An empty field is an error without a message and gets no outline, though it still keeps the
    // sign-up button off.
    auto const outline = [&](SignUpField field, Ref<InputField> const& input)
    { ShowState(input->Node(), ControlState::Error, verdict.Field == field && !verdict.ErrorMessage.Value().empty()); };
    outline(SignUpField::Email, m_emailInputField);
    outline(SignUpField::Password, m_passwordInputField);
    outline(SignUpField::PasswordConfirm, m_passwordConfirmInputField);
    outline(SignUpField::Nickname, m_nicknameInputField);
}

}
