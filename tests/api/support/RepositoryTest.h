#pragma once

#include "api/AccountCalls.h"
#include "api/CommentCalls.h"
#include "api/WorkshopCalls.h"
#include "api/repositories/AccountRepository.h"
#include "api/repositories/AdjustmentRepository.h"
#include "api/repositories/CharacterRepository.h"
#include "api/repositories/CoinHistoryRepository.h"
#include "api/repositories/CoinProductRepository.h"
#include "api/repositories/CoinRepository.h"
#include "api/repositories/ContentEpisodeRepository.h"
#include "api/repositories/ContentEpisodeScriptRepository.h"
#include "api/repositories/ContentNovelRepository.h"
#include "api/repositories/EventBannerRepository.h"
#include "api/repositories/FavoriteNovelRepository.h"
#include "api/repositories/IllustrationRepository.h"
#include "api/repositories/NotificationSettingsRepository.h"
#include "api/repositories/NovelSettingRepository.h"
#include "api/repositories/RentedEpisodePurchaseRepository.h"
#include "api/repositories/ServerSettingRepository.h"
#include "api/repositories/SharedTicketCountRepository.h"
#include "api/repositories/SharedTicketHistoryRepository.h"
#include "api/repositories/SharedTicketProductCatalogRepository.h"
#include "api/repositories/SharedTicketPurchaseRepository.h"
#include "api/repositories/ShopProductRepository.h"
#include "api/repositories/TicketCatalogRepository.h"
#include "api/repositories/TicketCountRepository.h"
#include "api/repositories/TicketHistoryRepository.h"
#include "api/repositories/TicketPurchaseRepository.h"
#include "api/repositories/TicketUseHistoryRepository.h"
#include "api/repositories/TicketUseRepository.h"
#include "api/repositories/WorkshopEpisodeRepository.h"
#include "api/repositories/WorkshopEpisodeScriptRepository.h"
#include "api/repositories/WorkshopNovelRepository.h"
#include "engine/http/HttpResponse.h"
#include "tests/api/support/TestServer.h"
#include "tests/engine/support/Frames.h"

#include <gmock/gmock.h>

#include <source_location>

namespace Plumvine::Testing
{

using namespace Plumvine::Network;
using namespace Plumvine::Network::WebServiceHelper;
using namespace Trellis::Testing;
using testing::ElementsAre;
using testing::IsEmpty;

template<class Items, class Read>
auto Each(Items const& items, Read read)
{
    std::vector<std::decay_t<decltype(std::invoke(read, *items.begin()))>> values;
    for (auto const& item : items)
        values.push_back(std::invoke(read, item));
    return values;
}

template<class Items>
std::vector<int64_t> IdsOf(Items const& items)
{
    return Each(items, [](auto const& item) -> int64_t { return item->Id; });
}

// What a repository told its caller.
struct Outcome
{
    Outcome(Task<ErrorCode>);

    template<class T, class TError>
    Outcome(Task<Result<T, TError>> call)
    {
        auto const result = Await(std::move(call));
        IsOk = result.IsOk();
        if constexpr (std::same_as<TError, ErrorCode>)
            Code = IsOk ? ErrorCode::OK : result.Error();
        else if constexpr (std::same_as<TError, ApiError>)
            Code = IsOk ? ErrorCode::OK : result.Error().Code;
    }

    bool IsOk = false;
    std::optional<ErrorCode> Code; // Unless the repository keeps it to itself.
};

// All repositories against a development server. No test may leave a global error that it did not expect.
class RepositoryTest : public testing::Test
{
protected:
    template<class T>
    struct Repository : Owned<T>
    {
        Repository()
            : Owned<T>(Make<T>())
        {
        }
    };

    explicit RepositoryTest(Server::ServerOptions = {});
    void TearDown() override;

    // The value of a call that must succeed.
    template<class T, class TError>
    T Got(Task<Result<T, TError>> call, std::source_location place = std::source_location::current())
    {
        auto result = Await(std::move(call));
        if (!result.IsOk())
            AbortAt(place);
        return std::move(result).Value();
    }

    // The call fails with this code and opens the error dialog, or for Handled does not open it.
    void Refused(Outcome const&, ErrorCode, std::source_location = std::source_location::current());
    void Handled(Outcome const&, ErrorCode, std::source_location = std::source_location::current());

    void ExpectNoChange(std::function<void()> const& calls, std::source_location = std::source_location::current());
    void SetFor(std::string const& email, std::string const& path, Json const& value);

    // As a browser would, which has none of the app's cookies.
    static HttpResponse Visit(std::string const& address, FormFields const& form = {});

    static std::shared_ptr<Texture> Picture(int width);
    static int WidthOfPictureAt(std::string const& address);

    // Lines that are linked in the order given.
    static List<ManagedEpisodeScriptModel> Chain(std::vector<IEpisodeScriptModel> const&);

    TestServer server;
    Repository<NetworkAccountRepository> accounts;
    Repository<NetworkAdjustmentRepository> bills;
    Repository<NetworkCharacterRepository> characters;
    Repository<NetworkCoinHistoryRepository> coinHistory;
    Repository<NetworkCoinProductRepository> coinProducts;
    Repository<NetworkCoinRepository> coins;
    Repository<NetworkContentEpisodeRepository> episodes;
    Repository<NetworkContentEpisodeScriptRepository> scripts;
    Repository<NetworkContentNovelRepository> novels;
    Repository<NetworkEventBannerRepository> banners;
    Repository<NetworkFavoriteNovelRepository> favorites;
    Repository<NetworkIllustrationRepository> illustrations;
    Repository<NetworkNotificationSettingsRepository> notifications;
    Repository<NetworkNovelSettingRepository> novelSettings;
    Repository<NetworkRentedEpisodePurchaseRepository> rentals;
    Repository<NetworkServerSettingRepository> serverSetting;
    Repository<NetworkSharedTicketCountRepository> sharedTickets;
    Repository<NetworkSharedTicketHistoryRepository> sharedHistory;
    Repository<NetworkSharedTicketProductCatalogRepository> sharedCatalog;
    Repository<NetworkSharedTicketPurchaseRepository> sharedPurchase;
    Repository<NetworkShopProductRepository> passes;
    Repository<NetworkTicketCatalogRepository> ticketCatalog;
    Repository<NetworkTicketCountRepository> tickets;
    Repository<NetworkTicketHistoryRepository> ticketHistory;
    Repository<NetworkTicketPurchaseRepository> ticketPurchase;
    Repository<NetworkTicketUseHistoryRepository> ticketUses;
    Repository<NetworkTicketUseRepository> licenses;
    Repository<NetworkWorkshopEpisodeRepository> ownEpisodes;
    Repository<NetworkWorkshopEpisodeScriptRepository> ownScripts;
    Repository<NetworkWorkshopNovelRepository> ownNovels;

private:
    [[noreturn]] void AbortAt(std::source_location);
};

}
