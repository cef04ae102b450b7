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
#include "ui/controls/inputs/InputFieldAids.h"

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
    ClickAtEnter(*m_passwordInputField, m_loginButton);
    m_loginButton->OnClick(this, [this] { m_presenter->LoginEmail(); });
    m_presenter->State().Subscribe(this,
        [this](auto const& state)
        {
            SetLoginBtnState(state.CanLogin);
            SetMessage(state.Warning);
        });
}

// A sign-in wipes the password from the model. When the screen comes back after one, what the field shows counts again.
void LoginEmailWidget::OnShow()
{
    m_presenter->SetPassword(m_passwordInputField->GetText());
}

void LoginEmailWidget::SetLoginBtnState(bool canLogin)
{
    m_loginButton->SetInteractable(canLogin);
}

void LoginEmailWidget::SetMessage(std::string const& key)
{
    m_warningMessage->SetMessage(key);
    ShowState(m_emailInputField->Node(), ControlState::Error, !key.empty());
}

void LoginEmailWidget::SetEmail(std::string_view email)
{
    m_emailInputField->SetText(email);
}

void LoginEmailWidget::SetPassword(std::string_view password)
{
    m_passwordInputField->SetText(password);
}

Task<> LoginEmailWidget::PrefillAsync()
{
    namespace Key = Const::PlayerPrefsKey::Account;
    auto const email = Preferences::GetString(Key::EMAIL);
    if (email.empty())
        co_return;
    SetEmail(email);

    // A locked keyring answers late, when the user may have begun to type.
    auto const password = co_await SecureStore::ReadAsync(std::string(Key::PASSWORD), DestroyToken());
    if (password && m_emailInputField->GetText() == email && m_passwordInputField->GetText().empty())
        SetPassword(*password);
}

}
