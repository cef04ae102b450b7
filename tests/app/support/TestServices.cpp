#include "tests/app/support/TestServices.h"

#include "app/services/CharacterPartService.h"
#include "app/services/CharacterService.h"
#include "app/services/CoinService.h"
#include "app/services/ContentService.h"
#include "app/services/FavoriteNovelService.h"
#include "app/services/WorkshopService.h"
#include "core/App.h"
#include "tests/engine/support/Frames.h"
#include "tests/foundation/support/ShippedData.h"

#include <stdexcept>

namespace Plumvine::Testing
{

using namespace Network;
using namespace Services;

TestServices::TestServices(std::string const& email)
{
    Server.Connect();
    auto const tables = App::Get<AppTableMgr>() ? App::Get<AppTableMgr>() : LoadShippedData().Tables;
    Account = Keep<AccountService>(Keep<NetworkAccountRepository>(), Keep<NetworkAdjustmentRepository>());
    Passes = Keep<SubscriptionPassService>(Account);
    Coins = Keep<CoinService>(
        Keep<NetworkCoinRepository>(), Keep<NetworkCoinProductRepository>(), Keep<NetworkShopProductRepository>(), Account, Passes);
    Content = Keep<ContentService>(Account, Passes, Keep<NetworkContentNovelRepository>(), Keep<NetworkContentEpisodeRepository>(),
        Keep<NetworkContentEpisodeScriptRepository>(), Keep<NetworkTicketCountRepository>());
    Favorites = Keep<FavoriteNovelService>(Keep<NetworkFavoriteNovelRepository>(), Content, Account);
    Workshop = Keep<WorkshopService>(Keep<NetworkWorkshopNovelRepository>(), Keep<NetworkWorkshopEpisodeRepository>(),
        Keep<NetworkWorkshopEpisodeScriptRepository>(), Account);
    Parts = Keep<CharacterPartService>(
        tables->SpinePartsTable(), tables->SpineCustomPartsTable(), Keep<DyeingService>(tables->PaletteTable()));
    Characters = Keep<CharacterService>(Keep<NetworkCharacterRepository>(), Parts, Account);
    if (!email.empty())
        SignIn(email);
}

void TestServices::SignIn(std::string const& email)
{
    if (auto const code = Trellis::Testing::Await(Account->LoginEmail(email, Sample::Password())); code != ErrorCode::OK)
        throw std::runtime_error(email + " could not sign in: " + ToString(code));
    Server.TakeRequests();
}

}
