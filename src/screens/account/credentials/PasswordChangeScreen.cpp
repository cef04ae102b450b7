/*
 * Lets the user replace the account's password. Edits go to the presenter, and its state comes
 * back through one subscription that has Render redraw the whole form. The old password is tested
 * by the server when its field ends editing, the new one and its repeat at each change. The
 * confirm button follows CanConfirm, and a successful change leaves the screen.
 */
#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "foundation/settings/AppSettings.h"
#include "screens/account/credentials/FormWarnings.h"
#include "screens/account/credentials/PasswordChangeScreenPresenter.h"
#include "screens/common/inputs/ErrorMessage.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/SoftKeyboardOffset.h"
#include "ui/SpinnerPopup.h"
#include "ui/controls/inputs/InputFieldValidator.h"

namespace Plumvine::Screens
{

class PasswordChangeScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void SetUpField(InputField&, Text& maxCountText, LocalKey const& placeholder);
    void Render(PasswordChangeState const&);
    Task<> ConfirmAsync();

    Ref<SceneObject> m_contentContainer;
    Ref<InputField> m_oldPasswordInputField;
    Ref<InputField> m_newPasswordInputField;
    Ref<InputField> m_newPasswordCheckInputField;
    Ref<Text> m_oldPasswordMaxCharacterCountText;
    Ref<Text> m_newPasswordMaxCharacterCountText;
    Ref<Text> m_newPasswordCheckMaxCharacterCountText;
    Ref<ErrorMessage> m_errorMessage;
    Ref<Button> m_confirmButton;
    // Holds the form's state; the fields are only a picture of it, which Render brings up to date.
    Owned<PasswordChangeScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(PasswordChangeScreen, m_contentContainer, m_oldPasswordInputField, m_newPasswordInputField,
        m_newPasswordCheckInputField, m_oldPasswordMaxCharacterCountText, m_newPasswordMaxCharacterCountText,
        m_newPasswordCheckMaxCharacterCountText, m_errorMessage, m_confirmButton);
};

TRELLIS_COMPONENT(PasswordChangeScreen);

void PasswordChangeScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    SoftKeyboardOffset::ApplyHandler(m_contentContainer.Get());
    // Has to exist before the SetUpField calls below, which read the length limits from it.
    m_presenter = MakePresenter<PasswordChangeScreenPresenter>(
        App::Get<Services::AccountService>(), AppSettings::PasswordMinLength(), AppSettings::PasswordMaxLength());
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "USER_TEXT_SET_PASSWORD"});

    SetUpField(*m_oldPasswordInputField, *m_oldPasswordMaxCharacterCountText, "USER_TEXT_OLD_PASSWORD");
    SetUpField(*m_newPasswordInputField, *m_newPasswordMaxCharacterCountText, {"REGISTER_TEXT_PASSWORD", m_presenter->MinPasswordLength()});
    SetUpField(*m_newPasswordCheckInputField, *m_newPasswordCheckMaxCharacterCountText, "REGISTER_TEXT_PASSWORD_CONFIRM");

    m_oldPasswordInputField->ValueChanged.Connect(this, [this](auto const& text) { m_presenter->SetOldPassword(text); });
    // Asking at the end of an edit spares the server a request for each key. The presenter skips
    // the call when the text is empty or already judged.
    m_oldPasswordInputField->EndEdit.Connect(this, [this](auto const&) { Run(ShowBusy(m_presenter->CheckOldPasswordAsync())); });
    // Either field reports both texts, since an edit on either side can make or break the match.
    for (auto const& field : {m_newPasswordInputField, m_newPasswordCheckInputField})
    {
        field->ValueChanged.Connect(this, [this](auto const&)
            { m_presenter->SetNewPasswords(m_newPasswordInputField->GetText(), m_newPasswordCheckInputField->GetText()); });
    }
    m_confirmButton->OnClick(this, [this] { Run(ConfirmAsync()); });
    m_presenter->State().Subscribe(this, [this](auto const& state) { Render(state); });
}

// Caps a field at the maximum password length, and writes that limit and the placeholder beside
// it. The presenter must already be set.
void PasswordChangeScreen::SetUpField(InputField& field, Text& maxCountText, LocalKey const& placeholder)
{
    auto const tellLimit = [this]
    {
        constexpr float seconds = 2;
        // A two-second hint, ranked one step under ErrorMessage's default priority.
        m_errorMessage->Show(GetString("COMMON_ERROR_WORD_LIMIT_GUIDE"), seconds, ErrorMessage::DEFAULT_PRIORITY - 1);
    };
    auto& strategies = field.Node().Find<InputFieldValidator>()->Strategies();
    // Added to the validator's own list, so strategies that are already there stay in force.
    strategies.push_back(LimitWidthStrategy::Create(m_presenter->MaxPasswordLength(), {}, {this, tellLimit}));
    maxCountText.SetText(std::to_string(m_presenter->MaxPasswordLength()));
    field.Placeholder()->SetText(GetString(placeholder));
}

void PasswordChangeScreen::Render(PasswordChangeState const& state)
{
    // Just the first warning is shown, in the order old password, new password, repeat. With a
    // wrong old password and a new one that is too short, the old field alone is marked and the
    // message is about it.
    std::string firstWarning;
    auto const show = [&](InputField& field, std::string const& text, std::string const& warning)
    {
        // While the user types, the text already equals the state and is left alone. It differs
        // after a successful change, when the emptied state clears the fields. Writing without
        // notification keeps that from coming back as an edit, which would reset the verdict on
        // the old password.
        if (field.GetText() != text)
            field.SetTextWithoutNotify(text);
        // Has to come before firstWarning is filled below, or the field that caused the warning
        // would not be marked. The other fields lose their mark here.
        ShowState(field.Node(), ControlState::Error, firstWarning.empty() && !warning.empty());
        if (firstWarning.empty())
            firstWarning = warning;
    };
    show(*m_oldPasswordInputField, state.OldPassword, WarningOf(state.OldPasswordState));
    show(*m_newPasswordInputField, state.NewPassword, WarningOf(state.NewPasswordState));
    show(*m_newPasswordCheckInputField, state.NewPasswordCheck, WarningOf(state.NewPasswordCheckState));
    m_errorMessage->Show(firstWarning);
    m_confirmButton->SetInteractable(state.CanConfirm());
}

Task<> PasswordChangeScreen::ConfirmAsync()
{
    // The presenter gets the token that the spinner hands out, not the screen's own.
    auto const isChanged
        = co_await SpinnerPopup::Run(Service(), [this](auto token) { return m_presenter->ChangePasswordAsync(token); }, DestroyToken());
    // Another scene may have come to the front during the request; leaving is then skipped.
    if (isChanged && Service().CurrentScene().Get() == this)
        Leave();
}

}
