#include "screens/start/login/LoginEmailWidget.h"

#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/SecureStore.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/settings/PlayerPrefsKey.h"
#include "screens/common/inputs/WarningMessageWidget.h"
#include "screens/start/login/LoginScreenPresenter.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(LoginEmailWidget);

void LoginEmailWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_presenter = ParameterAs<LoginEmailWidgetParameter>().Presenter;
    m_warningMessage->OnSetup({});

    m_emailInputField->ValueChanged.Connect(this, [this](auto const& text) { m_presenter->SetEmail(text); });
    m_passwordInputField->SetCharacterLimit(AppSettings::PasswordMaxLength());
    m_passwordInputField->ValueChanged.Connect(this, [this](auto const& text) { m_presenter->SetPassword(text); });
    m_passwordInputField->Submitted.Connect(this, [this](auto const&) { m_loginButton->Click(); });
    m_loginButton->OnClick(this, [this] { Run(m_presenter->LoginEmail()); });
    m_presenter->State().Subscribe(this, [this](auto const& state) { Render(state); });

    if (m_presenter->RemembersCredentials() && LoginScreenPresenter::LastLoginMethod() == SocialType::Email)
        Run(PrefillAsync());
}

// A sign-in wipes the password from the model. When the screen comes back after one, what the field shows counts again.
void LoginEmailWidget::OnShow()
{
    m_presenter->SetPassword(m_passwordInputField->GetText());
}

void LoginEmailWidget::Render(LoginState const& state)
{
    m_loginButton->SetInteractable(state.CanLogin);
    m_warningMessage->SetMessage(state.Warning);
    ShowState(m_emailInputField->Node(), ControlState::Error, !state.Warning.empty());
}

Task<> LoginEmailWidget::PrefillAsync()
{
    namespace Key = Const::PlayerPrefsKey::Account;
    auto const email = Preferences::GetString(Key::EMAIL);
    if (email.empty())
        co_return;
    m_emailInputField->SetText(email);

    // A locked keyring answers late, when the user may have begun to type.
    auto const password = co_await SecureStore::ReadAsync(std::string(Key::PASSWORD), DestroyToken());
    if (password && m_emailInputField->GetText() == email && m_passwordInputField->GetText().empty())
        m_passwordInputField->SetText(*password);
}

}
