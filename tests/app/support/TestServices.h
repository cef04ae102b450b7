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
class SubscriptionPassService;
class WorkshopService;
}

namespace Plumvine::Testing
{

// The services that depend on each other, over a development server with the sample library.
class TestServices
{
public:
    // Nobody is signed in for an empty address.
    explicit TestServices(std::string const& email = Sample::haru);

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
    Ref<Services::SubscriptionPassService> Passes;
    Ref<Services::CoinService> Coins;
    Ref<Services::ContentService> Content;
    Ref<Services::FavoriteNovelService> Favorites;
    Ref<Services::WorkshopService> Workshop;
    Ref<Services::CharacterPartService> Parts;
    Ref<Services::CharacterService> Characters;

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
