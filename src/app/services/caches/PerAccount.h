#pragma once

#include "app/services/AccountService.h"

#include <memory>

namespace Plumvine::Services
{

// What a service knows for the signed-in user; it starts afresh when the account changes. An operation takes Current before it asks the
// server and writes the answer there, so that an answer for a former user goes into a storage that nobody reads any more.
template<class Storage>
class PerAccount
{
public:
    PerAccount(Object* owner, AccountService& accountService)
    {
        accountService.AccountChanged.Connect(owner, [this] { Reset(); });
    }
    PerAccount(PerAccount const&) = delete;
    PerAccount& operator=(PerAccount const&) = delete;

    std::shared_ptr<Storage> Current() const { return m_storage; }
    void Reset() { m_storage = std::make_shared<Storage>(); }

private:
    std::shared_ptr<Storage> m_storage = std::make_shared<Storage>();
};

}
