#pragma once

#include "engine/reactive/ReactiveProperty.h"
#include "foundation/enums/ErrorCode.h"
#include "screens/start/SignUpScreenUIParameter.h"
#include "screens/start/signup/TermInfo.h"
#include "ui/LocalKey.h"

#include <array>

namespace Plumvine::Services
{
class AccountService;
}

namespace Plumvine::Screens
{

enum class SignUpField
{
    Email,
    Password,
    PasswordConfirm,
    Nickname,
};

// What the form says of the field that was looked at last.
struct SignUpVerdict
{
    SignUpField Field = SignUpField::Nickname;
    bool Error = false;
    LocalKey ErrorMessage; // An empty field is an error without a message.

    bool operator==(SignUpVerdict const&) const = default;
};

// The view sets the four texts and follows the rest.
class SignUpPresenter final : public Object
{
public:
    static constexpr size_t termCount = 4;

    SignUpPresenter(Ref<UIService>, Ref<Services::AccountService>, SignUpViewUIParameter);

    static std::array<TermInfo, termCount> Terms();
    bool IsSocial() const { return m_parameter.SocialType != SocialType::Email; }

    ReactiveProperty<std::string> Email;
    ReactiveProperty<std::string> Password;
    ReactiveProperty<std::string> PasswordConfirm;
    ReactiveProperty<std::string> Nickname;
    void SetTerm(size_t index, bool isOn);

    ReadOnlyProperty<SignUpVerdict> const& Verdict() const { return m_verdict; }
    ReadOnlyProperty<bool> const& CanSignUp() const { return m_canSignUp; }
    // True while the text is acceptable and the server has not yet said that it is free.
    ReadOnlyProperty<bool> const& RequiresEmailCheck() const { return m_requiredCheckDuplicatedEmail; }
    ReadOnlyProperty<bool> const& RequiresNicknameCheck() const { return m_requiredCheckDuplicatedNickName; }

    Task<> CheckDuplicatedEmail();
    Task<> CheckDuplicatedNickName();
    Task<> SignUp();

private:
    void OnChangeEmail();
    void OnChangePassword();
    void OnChangePasswordConfirm();
    void OnChangeNickName();
    SignUpVerdict Judge(SignUpField) const;
    bool CheckForbiddenError();
    bool AreAllFieldsAcceptable();
    Task<bool> CreateAccount();
    void UpdateCanSignUp();
    void OnFree(SignUpField, ReactiveProperty<bool>& requiresCheck, std::string_view messageKey);
    void ShowCheckNotice(std::string_view messageKey);

    Ref<UIService> m_uiService;
    Ref<Services::AccountService> m_accountService;
    SignUpViewUIParameter m_parameter;
    ReactiveProperty<SignUpVerdict> m_verdict;
    ReactiveProperty<bool> m_canSignUp;
    ReactiveProperty<bool> m_requiredCheckDuplicatedEmail;
    ReactiveProperty<bool> m_requiredCheckDuplicatedNickName;
    std::array<bool, termCount> m_termAgreeState{};
    std::optional<std::pair<std::string, std::string>> m_lastTry; // Address and password.
    bool m_isSigningUp = false;
};

}
