#pragma once

#include "core/Namespaces.h"
#include "engine/tasks/Task.h"
#include "models/account/AccountModel.h"
#include "ui/kit/Presenter.h"

#include <optional>

namespace Plumvine::Services
{
class AccountService;
class CoinService;
}

namespace Plumvine::Screens
{

struct UserScreenState
{
    std::optional<int64_t> OwnCoinCount; // Empty until the server has told it.
};

// The getters tell what the app knows at that moment, since the screens behind the menu change it.
class UserScreenPresenter final : public Presenter<UserScreenState>
{
public:
    UserScreenPresenter(Ref<Services::AccountService>, Ref<Services::CoinService>);

    // Empty while signed out.
    AccountModel Account() const;
    std::string UserCode() const;
    std::string Email() const { return Account().Email; }
    bool VerifyEmail() const { return Account().IsEmailVerified; }
    bool VerifyIdentify() const;

    // Address and identity may have been dealt with on another device. Nobody hears of a failure.
    Task<> FetchAccount();
    Task<> FetchOwnCoinCount();
    Task<bool> LogoutAsync(CancellationToken);

private:
    Ref<Services::AccountService> m_accountService;
    Ref<Services::CoinService> m_coinService;
};

}
