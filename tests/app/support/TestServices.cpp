#include "tests/app/support/TestServices.h"

#include "api/account/AccountRepository.h"
#include "api/novels/ContentEpisodeRepository.h"
#include "api/novels/ContentNovelRepository.h"
#include "api/novels/FavoriteNovelRepository.h"
#include "api/scripts/ContentEpisodeScriptRepository.h"
#include "api/scripts/WorkshopEpisodeScriptRepository.h"
#include "api/wallet/CoinHistoryRepository.h"
#include "api/wallet/CoinProductRepository.h"
#include "api/wallet/CoinRepository.h"
#include "api/wallet/SharedTicketCountRepository.h"
#include "api/wallet/SharedTicketProductCatalogRepository.h"
#include "api/wallet/SharedTicketPurchaseRepository.h"
#include "api/wallet/ShopProductRepository.h"
#include "api/wallet/TicketCatalogRepository.h"
#include "api/wallet/TicketCountRepository.h"
#include "api/wallet/TicketPurchaseRepository.h"
#include "api/wallet/TicketUseRepository.h"
#include "api/workshop/AdjustmentRepository.h"
#include "api/workshop/CharacterRepository.h"
#include "api/workshop/WorkshopEpisodeRepository.h"
#include "api/workshop/WorkshopNovelRepository.h"
#include "app/services/CharacterPartService.h"
#include "app/services/CharacterService.h"
#include "app/services/CoinService.h"
#include "app/services/ContentService.h"
#include "app/services/FavoriteNovelService.h"
#include "app/services/SharedTicketService.h"
#include "app/services/SubscriptionPassService.h"
#include "app/services/TicketService.h"
#include "app/services/WalletService.h"
#include "app/services/WorkshopService.h"
#include "core/App.h"
#include "tests/engine/support/Frames.h"
#include "tests/foundation/support/ShippedData.h"

#include <stdexcept>

namespace Plumvine::Testing
{

using namespace Network;
using namespace Services;

TestServices::TestServices(std::string const& email, Server::ServerOptions options)
    : Server(std::move(options))
{
    Server.Connect();
    auto const tables = App::Get<AppTableMgr>() ? App::Get<AppTableMgr>() : LoadShippedData().Tables;
    Account = Keep<AccountService>(Keep<NetworkAccountRepository>(), Keep<NetworkAdjustmentRepository>());
    Parts = Keep<CharacterPartService>(
        tables->SpinePartsTable(), tables->SpineCustomPartsTable(), Keep<DyeingService>(tables->PaletteTable()));
    static_cast<ServiceSet&>(*this) = MakeServices();
    if (!email.empty())
        SignIn(email);
}

ServiceSet TestServices::MakeServices()
{
    ServiceSet set;
    set.Wallet = Keep<WalletService>(Account);
    set.Passes = Keep<SubscriptionPassService>(set.Wallet);
    set.Coins = Keep<CoinService>(Keep<NetworkCoinRepository>(), Keep<NetworkCoinProductRepository>(), Keep<NetworkShopProductRepository>(),
        Keep<NetworkCoinHistoryRepository>(), Account, set.Passes, set.Wallet);
    set.Tickets = Keep<TicketService>(Keep<NetworkContentNovelRepository>(), Keep<NetworkTicketCountRepository>(),
        Keep<NetworkTicketCatalogRepository>(), Keep<NetworkTicketPurchaseRepository>(), Keep<NetworkTicketUseRepository>(), set.Wallet,
        set.Coins);
    set.SharedTickets = Keep<SharedTicketService>(Keep<NetworkSharedTicketCountRepository>(),
        Keep<NetworkSharedTicketProductCatalogRepository>(), Keep<NetworkSharedTicketPurchaseRepository>(), set.Wallet, set.Coins);
    set.Content = Keep<ContentService>(Account, set.Passes, Keep<NetworkContentNovelRepository>(), Keep<NetworkContentEpisodeRepository>(),
        Keep<NetworkContentEpisodeScriptRepository>(), Keep<NetworkTicketCountRepository>());
    set.Favorites = Keep<FavoriteNovelService>(Keep<NetworkFavoriteNovelRepository>(), set.Content, Account);
    set.Workshop = Keep<WorkshopService>(Keep<NetworkWorkshopNovelRepository>(), Keep<NetworkWorkshopEpisodeRepository>(),
        Keep<NetworkWorkshopEpisodeScriptRepository>(), Account);
    set.Characters = Keep<CharacterService>(Keep<NetworkCharacterRepository>(), Parts, Account);
    return set;
}

void TestServices::SignIn(std::string const& email)
{
    if (auto const code = Trellis::Testing::Await(Account->LoginEmail(email, Sample::Password())); code != ErrorCode::OK)
        throw std::runtime_error(email + " could not sign in: " + ToString(code));
    Server.TakeRequests();
}

}
