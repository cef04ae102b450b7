#pragma once

#include "app/services/AccountService.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Screens
{

struct SecessionState
{
    std::string NicknameCheck;
    bool IsWithdrawing = false;
};

class SecessionScreenPresenter final : public Presenter<SecessionState>
{
public:
    using WithdrawResult = Services::WithdrawResult;

    explicit SecessionScreenPresenter(Ref<Services::AccountService>);

    std::string Nickname() const;
    // Letters and Hangul up to the width of a nickname, and whatever it takes to type the account's own.
    bool Accepts(std::u16string_view text, char16_t added) const;
    void SetNicknameCheck(std::string);
    Task<WithdrawResult> WithdrawAsync(CancellationToken);

private:
    Ref<Services::AccountService> m_accountService;
};

}
