#include "screens/account/withdrawal/SecessionScreenPresenter.h"

#include "app/services/AccountTraces.h"
#include "core/extensions/CharacterUtility.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/AppSettings.h"
#include "screens/start/login/StoredLogin.h"

namespace Plumvine::Screens
{

namespace
{

int WidthOf(std::u16string_view text)
{
    auto width = 0;
    for (auto const unit : text)
        width += std::max(Corvelle::CharacterUtility::GetCharacterWidth(unit), 1);
    return width;
}

}

SecessionScreenPresenter::SecessionScreenPresenter(Ref<Services::AccountService> accountService)
    : m_accountService(std::move(accountService))
{
}

std::string SecessionScreenPresenter::Nickname() const
{
    auto const account = m_accountService->Account();
    return account ? account->Nickname : "";
}

bool SecessionScreenPresenter::Accepts(std::u16string_view text, char16_t added) const
{
    auto const nickname = ToUtf16(Nickname());
    if (Corvelle::CharacterUtility::GetCharacterWidth(added) == 0 && nickname.find(added) == std::u16string::npos)
        return false;
    return WidthOf(text) + WidthOf({&added, 1}) <= std::max(AppSettings::NicknameMaxBytes(), WidthOf(nickname));
}

void SecessionScreenPresenter::SetNicknameCheck(std::string text)
{
    m_state.Update([&](auto& next) { next.NicknameCheck = std::move(text); });
}

Task<SecessionScreenPresenter::WithdrawResult> SecessionScreenPresenter::WithdrawAsync(CancellationToken token)
{
    token.ThrowIfCancelled();
    auto const account = m_accountService->Account();
    if (!account || m_state->NicknameCheck != account->Nickname)
        co_return WithdrawResult::NotMatchedNickname;

    auto const busy = m_state.Hold(&SecessionState::IsWithdrawing);
    auto const result = co_await m_accountService->Withdraw(token);
    if (result == WithdrawResult::Ok)
    {
        StoredLogin::Forget(account->Email);
        Services::AccountTraces::ForgetHistory();
        Services::AccountTraces::ForgetDrafts(account->UserId);
        SetNicknameCheck({});
    }
    co_return result;
}

}
