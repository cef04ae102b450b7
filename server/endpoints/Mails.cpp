/*
 * Mails links for verifying an address or choosing a new password, and answers the pages those
 * links open. Both kinds take the same steps, told apart by a MailKind: InfoOn works out the day's
 * count, Send checks the limits, issues a secret and queues the mail, and RecipientOfLink later
 * leads from that secret back to the user. Looking at a link leaves it usable; it is used up only
 * after the change it stands for is made.
 */
#include "api/NetworkUtility.h"
#include "engine/text/Utf16.h"
#include "server/Routes.h"
#include "server/rules/Accounts.h"
#include "server/rules/Html.h"
#include "server/rules/Secrets.h"
#include "server/rules/Sessions.h"

namespace Plumvine::Server
{

namespace
{

// Both limits are repeated as minlength and maxlength in the forms below and in the page texts, so
// they have to change together.
constexpr int minPasswordLength = 8;
constexpr int maxPasswordLength = 16;

constexpr auto koreanPasswordForm = R"(<form method="post">
<input type="password" name="password" minlength="8" maxlength="16" required autocomplete="new-password" placeholder="새 비밀번호 8~16자">
<button>비밀번호 바꾸기</button>
</form>)";
constexpr auto englishPasswordForm = R"(<form method="post">
<input type="password" name="password" minlength="8" maxlength="16" required autocomplete="new-password" placeholder="8 to 16 characters">
<button>Change the password</button>
</form>)";

// The pointers to members let InfoOn and Send pick the counter and limits of one kind, so
// verification mails don't count against the limit for password mails.
struct MailKind
{
    GrantKind Grant;
    SentMails User::* Sent;
    MailLimits Settings::* Limits;
    ErrorCode WhenTooMany;
    char const* Subject;
    // The secret is appended directly, so this ends in a slash, and it has to match a wildcard
    // route in AddMailRoutes.
    char const* Page;
};

constexpr MailKind verifyMail{GrantKind::VerifyAddress, &User::VerifyMails, &Settings::VerifyMail, ErrorCode::TRY_VERIFY_EMAIL_MAX,
    "Verify your address", "/auth/mail/verify/"};
constexpr MailKind passwordMail{GrantKind::ResetPassword, &User::PasswordMails, &Settings::PasswordMail, ErrorCode::TRY_RESET_PASSWORD_MAX,
    "Choose a new password", "/auth/mail/password/"};

AccountMailVerifyInfoPacket InfoOn(Call const& call, User const& user, MailKind const& kind)
{
    auto const& sent = user.*kind.Sent;
    auto const& limits = call.Store.Settings.*kind.Limits;
    // The count is for one calendar day in local time: after three mails by 23:50, a call at 00:10
    // sees 0, though the user still holds 3 until Send overwrites it.
    auto const isSameDay = sent.LastAt.ToLocalTime().Date() == call.Now.ToLocalTime().Date();
    return {user.Email, sent.LastAt, limits.MaxDailyCount, isSameDay ? sent.CountOnThatDay : 0,
        static_cast<int>(limits.ValidTime.TotalSeconds())};
}

void Send(Call& call, User& user, MailKind const& kind)
{
    auto const info = InfoOn(call, user, kind);
    auto const validTime = (call.Store.Settings.*kind.Limits).ValidTime;
    Require(info.CurrentDailySendCount < info.MaxDailySendCount, kind.WhenTooMany);
    // The valid time of a link is also the wait before the next mail: with 10 minutes and a mail
    // at 12:00, the next can go at 12:10.
    Require(call.Now >= info.CurrentSendAt + validTime, ErrorCode::TRY_IN_MAIL_COOLTIME);

    user.*kind.Sent = {call.Now, info.CurrentDailySendCount + 1};
    // The grant keeps the address as it is now, which RecipientOfLink compares with the user's
    // later one.
    auto const secret = Secrets::Issue(call, {kind.Grant, user.Id, user.Email, call.Now + validTime});
    call.Mails.push_back({user.Email, kind.Subject, call.Host + kind.Page + secret});
}

// Null for a link that no longer holds, as when its user has changed the address since.
User* RecipientOfLink(Call& call, MailKind const& kind)
{
    auto const* const grant = Secrets::FindGrant(call, kind.Grant, call.Argument);
    auto* const user = grant ? Find(call.Store.Users, grant->UserId) : nullptr;
    return user && user->Email == grant->Address ? user : nullptr;
}

Response DeadLinkPage(Call const& call)
{
    return HtmlPage(call, {"쓸 수 없는 링크예요", "<p>이미 사용했거나 시간이 지났어요. 앱에서 메일을 다시 받아 주세요.</p>"},
        {"This link no longer works", "<p>It has been used, or its time is over. Please ask for another mail in the app.</p>"}, 410);
}

User& Unverified(Call& call)
{
    Require(!call.Me().Email.empty(), ErrorCode::TRY_WITH_EMPTY_EMAIL);
    Require(!call.Me().IsEmailVerified, ErrorCode::ALREADY_VERIFIED_EMAIL);
    return call.Me();
}

AccountMailVerifyInfoPacket GetVerifyInfo(Call& call)
{
    return InfoOn(call, Unverified(call), verifyMail);
}

void SendVerifyMail(Call& call)
{
    Send(call, Unverified(call), verifyMail);
}

// The user comes from the grant and not from call.Me(), so the link doesn't depend on who is
// signed in where it is opened.
Response VerifyAddress(Call& call)
{
    auto* const user = RecipientOfLink(call, verifyMail);
    if (!user)
        return DeadLinkPage(call);
    user->IsEmailVerified = true;
    Secrets::UseUp(call, call.Argument);
    return HtmlPage(call, {"이메일을 인증했어요", "<p>이 창을 닫고 앱으로 돌아가 주세요.</p>"},
        {"Your address is verified", "<p>Please close this window and go back to the app.</p>"});
}

AccountInfoPacket GetPasswordInfo(Call& call, EmailPacket const& request)
{
    auto const* const user = call.Store.FindUserByEmail(request.Email);
    Require(user, ErrorCode::NOT_SIGNED_UP);
    return {InfoOn(call, *user, passwordMail), user->Nickname, Accounts::SocialTypesOf(*user)};
}

void SendPasswordMail(Call& call, ResetPasswordRequest const& request)
{
    auto* const user = call.Store.FindUserByEmail(request.Email);
    Require(user && user->Nickname == request.Nickname, ErrorCode::NOT_SIGNED_UP);
    Send(call, *user, passwordMail);
}

Response ShowPasswordForm(Call& call)
{
    if (!RecipientOfLink(call, passwordMail))
        return DeadLinkPage(call);
    return HtmlPage(call, {"새 비밀번호를 정해 주세요", koreanPasswordForm}, {"Choose a new password", englishPasswordForm});
}

// The form sends the password as it was typed.
Response ResetPassword(Call& call, PasswordRequest const& request)
{
    auto* const user = RecipientOfLink(call, passwordMail);
    if (!user)
        return DeadLinkPage(call);
    // HTML counts minlength and maxlength in UTF-16 units too, so browser and server agree; an
    // emoji outside the basic plane counts as 2. A refused password leaves the link unused for
    // another try.
    if (auto const length = Utf16Length(request.Password); length < minPasswordLength || length > maxPasswordLength)
        return HtmlPage(call, {"8자에서 16자로 정해 주세요", koreanPasswordForm}, {"Take 8 to 16 characters", englishPasswordForm}, 400);

    // The form posts plain text, so NetworkUtility's hash comes first and Secrets hashes its
    // result for storage.
    user->Password = Secrets::HashPassword(NetworkUtility::HashPassword(request.Password));
    Sessions::CloseOthers(call, user->Id);
    Secrets::UseUp(call, call.Argument);
    return HtmlPage(call, {"비밀번호를 바꿨어요", "<p>앱에서 새 비밀번호로 로그인해 주세요.</p>"},
        {"Your password is changed", "<p>Please sign in with it in the app.</p>"});
}

}

void AddMailRoutes(Routes& routes)
{
    routes.Add("GET /user/mail/verify/info", GetVerifyInfo);
    routes.Add("POST /user/mail/verify", SendVerifyMail);
    // IsChangingGet marks a GET that writes to the store, here IsEmailVerified.
    routes.Add("GET /auth/mail/verify/*", VerifyAddress, {.Access = Access::Outside, .IsChangingGet = true});
    routes.Add("GET /user/mail/password/info", GetPasswordInfo, {Access::Open});
    routes.Add("POST /user/mail/password", SendPasswordMail, {Access::Open});
    routes.Add("GET /auth/mail/password/*", ShowPasswordForm, {Access::Outside});
    routes.Add("POST /auth/mail/password/*", ResetPassword, {Access::Outside});
}

}
