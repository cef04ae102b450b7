#pragma once

#include "engine/objects/Object.h"
#include "tests/api/support/TestServer.h"

#include <vector>

namespace Plumvine::Services
{
class AccountService;
class CharacterPartService;
class CharacterService;
class CoinService;
class ContentService;
class FavoriteNovelService;
class SharedTicketService;
class SubscriptionPassService;
class TicketService;
class WalletService;
class WorkshopService;
}

namespace Plumvine::Testing
{

// What the app remembers of the server, for one user.
struct ServiceSet
{
    Ref<Services::WalletService> Wallet;
    Ref<Services::SubscriptionPassService> Passes;
    Ref<Services::CoinService> Coins;
    Ref<Services::TicketService> Tickets;
    Ref<Services::SharedTicketService> SharedTickets;
    Ref<Services::ContentService> Content;
    Ref<Services::FavoriteNovelService> Favorites;
    Ref<Services::WorkshopService> Workshop;
    Ref<Services::CharacterService> Characters;
};

// The services that depend on each other, over a development server with the sample library.
class TestServices : public ServiceSet
{
public:
    // Nobody is signed in for an empty address.
    explicit TestServices(std::string const& email = Sample::haru, Server::ServerOptions = {});

    // Another set for the same user, which remembers nothing yet.
    ServiceSet MakeServices();

    // Through the account service. The requests so far are forgotten.
    void SignIn(std::string const& email);

    // For further services and their repositories: it lives as long as these do.
    template<class T, class... A>
    Ref<T> Keep(A&&... arguments)
    {
        auto object = Make<T>(std::forward<A>(arguments)...);
        Ref<T> const reference = object;
        m_objects.push_back(std::move(object));
        return reference;
    }

    TestServer Server;
    Ref<Services::AccountService> Account;
    Ref<Services::CharacterPartService> Parts;

private:
    std::vector<Owned<Object>> m_objects;
};

// Of records that are shared.
std::vector<int64_t> IdsOf(auto const& records)
{
    std::vector<int64_t> ids;
    for (auto const& record : records)
        ids.push_back(record->Id);
    return ids;
}

}
