/*
 * Gives repository tests a fixture with a development server of its own, a set of repositories and
 * helpers that judge their calls. Got is for calls that must succeed and hands back their value,
 * while Refused and Handled take an Outcome, into which a Task converts by itself. Each of the
 * three waits for its call to finish. Global errors pile up in server until a check takes them,
 * and those left at the end fail the test.
 */
#pragma once

#include "api/account/AccountCalls.h"
#include "api/account/AccountRepository.h"
#include "api/account/NotificationSettingsRepository.h"
#include "api/account/ServerSettingRepository.h"
#include "api/comments/CommentCalls.h"
#include "api/novels/ContentEpisodeRepository.h"
#include "api/novels/ContentNovelRepository.h"
#include "api/novels/EventBannerRepository.h"
#include "api/novels/FavoriteNovelRepository.h"
#include "api/scripts/ContentEpisodeScriptRepository.h"
#include "api/scripts/WorkshopEpisodeScriptRepository.h"
#include "api/wallet/CoinHistoryRepository.h"
#include "api/wallet/CoinProductRepository.h"
#include "api/wallet/CoinRepository.h"
#include "api/wallet/RentedEpisodePurchaseRepository.h"
#include "api/wallet/SharedTicketCountRepository.h"
#include "api/wallet/SharedTicketHistoryRepository.h"
#include "api/wallet/SharedTicketProductCatalogRepository.h"
#include "api/wallet/SharedTicketPurchaseRepository.h"
#include "api/wallet/ShopProductRepository.h"
#include "api/wallet/TicketCatalogRepository.h"
#include "api/wallet/TicketCountRepository.h"
#include "api/wallet/TicketHistoryRepository.h"
#include "api/wallet/TicketPurchaseRepository.h"
#include "api/wallet/TicketUseHistoryRepository.h"
#include "api/wallet/TicketUseRepository.h"
#include "api/wallet/WalletCalls.h"
#include "api/workshop/AdjustmentRepository.h"
#include "api/workshop/CharacterRepository.h"
#include "api/workshop/IllustrationRepository.h"
#include "api/workshop/NovelSettingRepository.h"
#include "api/workshop/WorkshopCalls.h"
#include "api/workshop/WorkshopEpisodeRepository.h"
#include "api/workshop/WorkshopNovelRepository.h"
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

// Collects the results of read in the order of the items. std::invoke lets read be a lambda or a
// pointer to a member, and decay_t makes the vector hold values even when read returns a
// reference. The element type is worked out without running anything, so an empty list is fine and
// gives an empty vector.
template<class Items, class Read>
auto Each(Items const& items, Read read)
{
    std::vector<std::decay_t<decltype(std::invoke(read, *items.begin()))>> values;
    for (auto const& item : items)
        values.push_back(std::invoke(read, item));
    return values;
}

// The items must be pointers or act like them, since Id is read through an arrow. Items with the
// ids 4 and 9 give {4, 9}.
template<class Items>
std::vector<int64_t> IdsOf(Items const& items)
{
    return Each(items, [](auto const& item) -> int64_t { return item->Id; });
}

// What a repository told its caller.
struct Outcome
{
    // Not explicit, so a test can pass the Task itself to Refused or Handled; the wait then
    // happens while the argument is made.
    Outcome(Task<ErrorCode>);

    template<class T, class TError>
    Outcome(Task<Result<T, TError>> call)
    {
        auto const result = Await(std::move(call));
        IsOk = result.IsOk();
        // With an error type other than these two, Code stays empty, and the checks then rest on
        // IsOk and the global errors.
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
    // Makes its object in the default constructor, so the long list of members below needs no
    // initialisers.
    template<class T>
    struct Repository : Owned<T>
    {
        Repository()
            : Owned<T>(Make<T>())
        {
        }
    };

    // A test that needs other server options passes them here from its own constructor.
    explicit RepositoryTest(Server::ServerOptions = {});
    void TearDown() override;

    // The value of a call that must succeed.
    template<class T, class TError>
    T Got(Task<Result<T, TError>> call, std::source_location place = std::source_location::current())
    {
        // The default argument for place is evaluated where Got is called, so a failure names the
        // test's line. AbortAt does not return, so Value is reached only on success.
        auto result = Await(std::move(call));
        if (!result.IsOk())
            AbortAt(place);
        return std::move(result).Value();
    }

    // The call fails with this code and opens the error dialog, or for Handled does not open it.
    void Refused(Outcome const&, ErrorCode, std::source_location = std::source_location::current());
    void Handled(Outcome const&, ErrorCode, std::source_location = std::source_location::current());

    // Fails when the server's snapshot differs after the calls, whatever the calls themselves
    // returned.
    void ExpectNoChange(std::function<void()> const& calls, std::source_location = std::source_location::current());
    // Writes straight into the server's state below the user's entry. Give path without a leading
    // slash, as one is put before it.
    void SetFor(std::string const& email, std::string const& path, Json const& value);

    // As a browser would, which has none of the app's cookies.
    static HttpResponse Visit(std::string const& address, FormFields const& form = {});

    // The height is fixed, so the width is the mark by which WidthOfPictureAt can tell one picture
    // from another.
    static std::shared_ptr<Texture> Picture(int width);
    static int WidthOfPictureAt(std::string const& address);

    // Lines that are linked in the order given.
    static List<ManagedEpisodeScriptModel> Chain(std::vector<IEpisodeScriptModel> const&);

    // Declared before the repositories, so it is made before them and destroyed after them.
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
