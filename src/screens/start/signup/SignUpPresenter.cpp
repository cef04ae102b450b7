/*
 * Holds the state of the sign-up form and decides when an account may be created. A change to one
 * of the four texts runs the rules of its field and sets the verdict; for the address and the
 * nickname it also calls for a new duplicate check. A new verdict or a changed term then works out
 * whether the sign-up button is on. SignUp goes through the rules once more, creates the account
 * and opens the next scene. A sign-up through a provider takes the same path, but only its
 * nickname is judged.
 */
#include "screens/start/signup/SignUpPresenter.h"

#include "api/WebServiceHelper.h"
#include "api/account/AccountCalls.h"
#include "app/services/AccountService.h"
#include "core/App.h"
#include "core/ValidatorJs.h"
#include "engine/base/Guards.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/WebURL.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/UIForbiddenKeywordTable.h"
#include "screens/common/ComponentUtility.h"
#include "screens/start/ServerCommunicationScreenParameter.h"
#include "screens/start/login/LateSignIn.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"
#include "ui/dialogs/NoticeUIParameter.h"

namespace Plumvine::Screens
{

namespace
{

// The position of the optional term in Terms(). Its answer is sent as the consent at sign-up, so
// the two have to move together.
constexpr size_t eventNotificationTerm = 3;

// Each rule gives the message for a text that breaks it.
using Complaint = std::optional<LocalKey>;

Complaint CheckEmail(std::string const& email)
{
    if (!ValidatorJs::IsEmail(email))
        return "LOGIN_ERROR_INVALID_EMAIL_FORM";
    return std::nullopt;
}

// The form is judged before the length, so a password that breaks both rules gets the message
// about its form.
Complaint CheckPassword(std::string const& password)
{
    auto const minimum = AppSettings::PasswordMinLength();
    if (!ComponentUtility::IsValidPassword(password))
        return LocalKey("LOGIN_ERROR_INVALID_PASSWORD_FORM", minimum);
    // std::cmp_less compares the true values even when one side is signed and the other is not.
    if (std::cmp_less(Utf16Length(password), minimum))
        return LocalKey("LOGIN_ERROR_PASSWORD_REQUIRED_LENGTH", minimum);
    return std::nullopt;
}

Complaint CheckConfirmation(std::string const& confirmation, std::string const& password)
{
    if (confirmation != password)
        return "REGISTER_ERROR_PASSWORD_NOT_SAME";
    return std::nullopt;
}

Complaint CheckNickname(std::string const& nickname)
{
    if (std::cmp_less(Utf16Length(nickname), AppSettings::NicknameMinLength()))
        return LocalKey("LOGIN_ERROR_NICKNAME_REQUIRED_LENGTH", AppSettings::NicknameMinLength());
    return std::nullopt;
}

// The caller has already worked out the complaint, which is dropped for an empty text: clearing
// the address field shows no message about its form.
SignUpVerdict VerdictOn(SignUpField field, std::string const& text, Complaint const& complaint)
{
    if (text.empty())
        return {.Field = field, .Error = true};
    return {.Field = field, .Error = complaint.has_value(), .ErrorMessage = complaint.value_or(LocalKey())};
}

}

SignUpPresenter::SignUpPresenter(Ref<UIService> uiService, Ref<Services::AccountService> accountService, SignUpViewUIParameter parameter)
    : m_uiService(std::move(uiService))
    , m_accountService(std::move(accountService))
    , m_parameter(std::move(parameter))
{
    Email.Subscribe(this, [this](auto const&) { OnChangeEmail(); });
    Password.Subscribe(this, [this](auto const&) { OnChangePassword(); });
    PasswordConfirm.Subscribe(this, [this](auto const&) { OnChangePasswordConfirm(); });
    Nickname.Subscribe(this, [this](auto const&) { OnChangeNickName(); });
    // Code that sets a new verdict therefore need not call UpdateCanSignUp itself.
    m_verdict.Subscribe(this, [this](auto const&) { UpdateCanSignUp(); });
}

// The order is shared with m_termAgreeState and with the check boxes that the view makes from this
// list, as all of them go by index.
std::array<TermInfo, SignUpPresenter::termCount> SignUpPresenter::Terms()
{
    return {{
        {"REGISTER_TEXT_AGREE_TO_TERM_01", true},
        {"REGISTER_TEXT_AGREE_TO_TERM_02", true, "USER_TEXT_POLICY", Const::WebURL::POLICY()},
        {"REGISTER_TEXT_AGREE_TO_TERM_03", true, "USER_TEXT_TERMS", Const::WebURL::TERMS()},
        {"REGISTER_TEXT_AGREE_TO_TERM_04", false},
    }};
}

void SignUpPresenter::SetTerm(size_t index, bool isOn)
{
    // An index of 4 or more throws, as at() checks the range.
    m_termAgreeState.at(index) = isOn;
    UpdateCanSignUp();
}

// Reads the current texts and changes nothing, so it serves both a single edit and the last pass
// over all fields in AreAllFieldsAcceptable.
SignUpVerdict SignUpPresenter::Judge(SignUpField field) const
{
    switch (field)
    {
    case SignUpField::Email: return VerdictOn(field, Email.Value(), CheckEmail(Email.Value()));
    case SignUpField::Password: return VerdictOn(field, Password.Value(), CheckPassword(Password.Value()));
    case SignUpField::PasswordConfirm:
        return VerdictOn(field, PasswordConfirm.Value(), CheckConfirmation(PasswordConfirm.Value(), Password.Value()));
    default: return VerdictOn(field, Nickname.Value(), CheckNickname(Nickname.Value()));
    }
}

void SignUpPresenter::OnChangeEmail()
{
    m_verdict.Set(Judge(SignUpField::Email));
    // An edit makes the former answer void: an acceptable address needs a new check, and for a bad
    // one there is nothing to ask.
    m_requiredCheckDuplicatedEmail.Set(!m_verdict->Error);
}

void SignUpPresenter::OnChangePassword()
{
    // A confirmation that no longer matches is not judged here; AreAllFieldsAcceptable finds it at
    // sign-up.
    m_verdict.Set(Judge(SignUpField::Password));
}

void SignUpPresenter::OnChangePasswordConfirm()
{
    m_verdict.Set(Judge(SignUpField::PasswordConfirm));
}

void SignUpPresenter::OnChangeNickName()
{
    m_verdict.Set(Judge(SignUpField::Nickname));
    m_requiredCheckDuplicatedNickName.Set(!m_verdict->Error);
}

// Leaves out the duplicate checks, so the button can be on while one is still due. SignUp then
// answers the tap with a notice.
void SignUpPresenter::UpdateCanSignUp()
{
    auto const hasCredentials = IsSocial() || (!Email->empty() && !Password->empty() && !PasswordConfirm->empty());
    // Pairs each term with its tick: on, on, on, off passes because the fourth is optional, while
    // on, off, on, on does not.
    auto const hasAgreed
        = std::ranges::equal(Terms(), m_termAgreeState, [](auto const& term, bool isOn) { return isOn || !term.required; });
    m_canSignUp.Set(!m_verdict->Error && hasCredentials && !Nickname->empty() && hasAgreed);
}

// Sets the verdict itself when it finds a forbidden word, so callers only have to stop on true.
// While the tables are not there, the nickname passes.
bool SignUpPresenter::CheckForbiddenError()
{
    auto const tables = App::Get<AppTableMgr>();
    std::string word;
    if (!tables || !tables->ForbiddenKeywordTable().IsForbiddenWord(Nickname.Value(), &word))
        return false;
    m_verdict.Set({SignUpField::Nickname, true, LocalKey("COMMON_TEXT_USE_FORBIDDEN", word)});
    // The server need not be asked about a nickname that is already refused here.
    m_requiredCheckDuplicatedNickName.Set(false);
    return true;
}

// An answer counts only for the text that was asked about. The global dialog tells of failures other than a duplicate.
Task<> SignUpPresenter::CheckDuplicatedEmail()
{
    auto const asked = Email.Value();
    auto const answer = co_await Network::WebServiceHelper::CallDuplicatedEmailAPI(asked);
    if (IsDestroyed() || Email.Value() != asked)
        co_return;
    if (answer.IsOk())
        OnFree(SignUpField::Email, m_requiredCheckDuplicatedEmail, "REGISTER_TEXT_AVALIABLE_EMAIL");
    else if (answer.Error().Code == ErrorCode::DUPLICATED_EMAIL)
        m_verdict.Set({SignUpField::Email, true, "REGISTER_ERROR_DUPLICATED_EMAIL"});
}

Task<> SignUpPresenter::CheckDuplicatedNickName()
{
    if (CheckForbiddenError())
        co_return;
    auto const asked = Nickname.Value();
    auto const answer = co_await Network::WebServiceHelper::CallDuplicatedNicknameAPI(asked);
    if (IsDestroyed() || Nickname.Value() != asked)
        co_return;
    if (answer.IsOk())
        OnFree(SignUpField::Nickname, m_requiredCheckDuplicatedNickName, "REGISTER_TEXT_AVALIABLE_NICKNAME");
    else if (answer.Error().Code == ErrorCode::DUPLICATED_NICKNAME)
        m_verdict.Set({SignUpField::Nickname, true, "REGISTER_ERROR_DUPLICATED_NICKNAME"});
}

void SignUpPresenter::OnFree(SignUpField field, ReactiveProperty<bool>& requiresCheck, std::string_view messageKey)
{
    if (!requiresCheck.Value())
        return; // The answer to a second tap.
    ShowCheckNotice(messageKey);
    requiresCheck.Set(false);
    // A verdict without an error also clears a message that an earlier check left.
    m_verdict.Set({.Field = field});
}

void SignUpPresenter::ShowCheckNotice(std::string_view messageKey)
{
    m_uiService->ShowPopupUI<NoticePopup>({
        .TitleText = UIService::GetString("REGISTER_TEXT_CHECK_DUPLICATED"),
        .MessageText = UIService::GetString(messageKey),
    });
}

// The verdict speaks of one field alone, so a good last edit may hide a bad field.
bool SignUpPresenter::AreAllFieldsAcceptable()
{
    for (auto const field : {SignUpField::Email, SignUpField::Password, SignUpField::PasswordConfirm, SignUpField::Nickname})
    {
        // In a sign-up through a provider the address and password may be empty, which Judge
        // reports as errors, so just the nickname can stop it.
        if (auto const verdict = Judge(field); verdict.Error && (!IsSocial() || field == SignUpField::Nickname))
        {
            m_verdict.Set(verdict);
            return false;
        }
    }
    return !CheckForbiddenError();
}

Task<> SignUpPresenter::SignUp()
{
    if (m_isSigningUp)
        co_return;
    // A bad address has its check switched off, so it passes this line and is stopped by
    // AreAllFieldsAcceptable.
    if (!IsSocial() && m_requiredCheckDuplicatedEmail.Value())
        co_return ShowCheckNotice("REGISTER_ERROR_CHECK_EMAIL");
    if (m_requiredCheckDuplicatedNickName.Value())
        co_return ShowCheckNotice("REGISTER_ERROR_CHECK_NICKNAME");
    if (!AreAllFieldsAcceptable())
        co_return;

    auto const busy = Hold(m_isSigningUp);
    // Noted before the call, because another scene may be the current one when the answer comes.
    auto const form = m_uiService->CurrentScene();
    if (co_await CreateAccount() && KeepSignIn(*m_uiService, form))
        m_uiService->ShowSceneUI<ServerCommunicationScreen>();
}

// When the reply to a sign-up is lost, the account exists all the same and can be signed in to. A second try would only be told that its
// address is in use.
Task<bool> SignUpPresenter::CreateAccount()
{
    // Holds copies of the texts, since it may run after the sign-up has answered and the fields
    // may have changed by then.
    auto const signIn = [this, email = Email.Value(), password = Password.Value()]
    {
        return IsSocial() ? m_accountService->LoginSocial(m_parameter.SocialType, m_parameter.SocialToken)
                          : m_accountService->LoginEmail(email, password);
    };
    std::pair const credentials(Email.Value(), Password.Value());
    // The exchange records this try and gives back the former. A first press finds none and goes
    // on to sign up; a second press with the same address and password tries to sign in first, and
    // signs up only if that fails.
    if (std::exchange(m_lastTry, credentials) == credentials && co_await Network::WebServiceHelper::Quietly(signIn) == ErrorCode::OK)
        co_return true;

    auto const consent = m_termAgreeState[eventNotificationTerm];
    auto request = IsSocial()
        ? m_accountService->SignUpSocial(m_parameter.SocialType, m_parameter.SocialToken, Nickname.Value(), consent, consent)
        : m_accountService->SignUpEmail(Email.Value(), Password.Value(), Nickname.Value(), consent, consent);
    // An OK ends the matter here. After any other result, a lost reply among them, a quiet sign-in
    // shows whether the account exists after all.
    co_return co_await request == ErrorCode::OK || co_await Network::WebServiceHelper::Quietly(signIn) == ErrorCode::OK;
}

}
