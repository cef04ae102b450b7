/*
 * Reads account data through the account service on every call and keeps just the coin count as
 * observable state. Fetches run under the presenter's own token, while the logout follows its
 * caller's.
 */
#include "screens/account/UserScreenPresenter.h"

#include "api/Quietly.h"
#include "api/account/AccountPackets.h"
#include "app/services/AccountService.h"
#include "app/services/CoinService.h"

namespace Plumvine::Screens
{

UserScreenPresenter::UserScreenPresenter(Ref<Services::AccountService> accountService, Ref<Services::CoinService> coinService)
    : m_accountService(std::move(accountService))
    , m_coinService(std::move(coinService))
{
}

AccountModel UserScreenPresenter::Account() const
{
    auto const account = m_accountService->Account();
    return account ? *account : AccountModel::EMPTY();
}

std::string UserScreenPresenter::UserCode() const
{
    // Hyphens are dropped: "ab-12-cd" becomes "ab12cd".
    auto code = Account().UserId;
    std::erase(code, '-');
    return code;
}

bool UserScreenPresenter::VerifyIdentify() const
{
    return m_accountService->IsVerifyIdentify();
}

Task<> UserScreenPresenter::FetchAccount()
{
    co_await Network::WebServiceHelper::Quietly([this] { return m_accountService->GetUser(m_token); });
    // A cancel during the wait throws here, so the caller's next steps do not run.
    m_token.ThrowIfCancelled();
}

Task<> UserScreenPresenter::FetchOwnCoinCount()
{
    auto const coins = co_await m_coinService->GetOwnCoinCount();
    m_token.ThrowIfCancelled();
    // A failed request leaves the earlier count in place.
    if (coins.IsOk())
        m_state.Set({.OwnCoinCount = coins.Value()});
}

Task<bool> UserScreenPresenter::LogoutAsync(CancellationToken token)
{
    // An already cancelled caller sends no logout.
    token.ThrowIfCancelled();
    co_return co_await m_accountService->Logout(token);
}

}
