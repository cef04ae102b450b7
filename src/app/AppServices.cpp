/*
 * Makes the app's services, gives each the repositories and services it works with, and registers
 * them with App. RegisterAppServices first builds the ones that others lean on, account, wallet
 * and passes, and then calls a helper each for images, authors, readers and the wallet. One
 * Repositories object goes through the helpers, so two services that ask for the same kind share
 * one instance. The server configuration, the tables, the asset manager and the local storage must
 * be in App beforehand. At the end the ownership of the repositories passes to the caller.
 */
#include "app/AppServices.h"

#include "api/account/AccountRepository.h"
#include "api/account/NotificationSettingsRepository.h"
#include "api/account/ServerSettingRepository.h"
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
#include "api/workshop/AdjustmentRepository.h"
#include "api/workshop/CharacterRepository.h"
#include "api/workshop/IllustrationRepository.h"
#include "api/workshop/NovelSettingRepository.h"
#include "api/workshop/WorkshopEpisodeRepository.h"
#include "api/workshop/WorkshopNovelRepository.h"
#include "app/services/AccountService.h"
#include "app/services/CharacterPartService.h"
#include "app/services/CharacterService.h"
#include "app/services/CoinHistoryService.h"
#include "app/services/CoinService.h"
#include "app/services/ContentService.h"
#include "app/services/DyeingService.h"
#include "app/services/EventBannerService.h"
#include "app/services/FavoriteNovelService.h"
#include "app/services/IllustrationService.h"
#include "app/services/NovelSettingService.h"
#include "app/services/ReadingPlace.h"
#include "app/services/RentedEpisodesPurchaseService.h"
#include "app/services/ServerSettingService.h"
#include "app/services/SharedTicketHistoryService.h"
#include "app/services/SharedTicketService.h"
#include "app/services/SubscriptionPassService.h"
#include "app/services/TicketHistoryService.h"
#include "app/services/TicketService.h"
#include "app/services/TicketUseHistoryService.h"
#include "app/services/WalletService.h"
#include "app/services/WorkshopService.h"
#include "app/services/ads/IAdService.h"
#include "app/services/images/EpisodeBackgroundProvider.h"
#include "app/services/images/FileImageProvider.h"
#include "app/services/images/S3ImageProvider.h"
#include "app/services/images/TableAssetProviders.h"
#include "core/App.h"
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Texture.h"
#include "engine/storage/Resources.h"
#include "foundation/settings/ModelService.h"
#include "foundation/settings/ServiceTag.h"
#include "foundation/storage/LocalStorageMgr.h"
#include "foundation/tables/AppTableMgr.h"

namespace Plumvine
{
using namespace Network;
using namespace Services;

namespace
{

// One repository of each kind, made when it is first asked for.
class Repositories
{
public:
    // Searches by type, so the kind itself is the key and no list of kinds has to be kept. T must
    // derive from Object and be constructible without arguments.
    template<class T>
    Ref<T> Get()
    {
        for (Ref<Object> const repository : m_all)
        {
            if (auto const found = repository.As<T>())
                return found;
        }
        m_all.push_back(Make<T>());
        // The second pass finds the repository just added, so the recursion goes one level deep.
        return Get<T>();
    }

    // Callable on an expiring object only, since it empties the collection.
    std::vector<Owned<Object>> Release() && { return std::move(m_all); }

private:
    // The owners stay here while services are being built; Get hands out references that do not
    // own.
    std::vector<Owned<Object>> m_all;
};

std::shared_ptr<Texture> LoadDefaultPortrait()
{
    auto const drawing = Resources::ReadText("Art/DefaultCharacterPortrait.svg");
    auto const size = Bitmap::MeasureSvg(drawing).value();
    // The bitmap takes the drawing's own size, with fractions cut off: 120.5 by 80.9 becomes 120
    // by 80.
    return Texture::Create(Bitmap::FromSvg(drawing, {static_cast<int>(size.X), static_cast<int>(size.Y)}).value());
}

void RegisterImageProviders(IServerConfiguration const& server, AppTableMgr const& tables, Ref<AssetManagement::IAssetMgr> const& assets)
{
    using namespace Const::ServiceTag::ImageProvider;
    using Const::ServiceTag::AssetResourceProvider::EPISODE_BACKGROUND_EFFECT;
    using ByText = IImageProvider<std::string>;
    using ByIndex = IImageProvider<int>;
    using ById = IImageProvider<int64_t>;

    // Many providers share the interface for text keys, so the tag decides which one a caller
    // gets. This one alone is given a default picture.
    App::Register<ByText>(Make<S3ImageProvider>(server, 50, LoadDefaultPortrait(), PictureBudget{.MaxSide = 512}), CHARACTER_PORTRAIT);
    App::Register<ByText>(Make<S3ImageProvider>(server, 100, nullptr, budgetOfCovers), NOVEL_COVER);
    // Templates come from a table and are asked for by number. A cover thus has three providers,
    // for uploads, templates and local files, and a caller must use the tag and the key type that
    // fit its source.
    App::Register<ByIndex>(Make<TemplateCoverImageProvider>(tables.CoverImageTable(), assets, 50), NOVEL_COVER_TEMPLATE);
    App::Register<ByText>(Make<FileImageProvider>(50), NOVEL_COVER_FILE);
    // Joins the full background and its thumbnail behind one interface. It is the only provider of
    // that interface here, so it needs no tag.
    App::Register<IEpisodeBackgroundProvider>(
        Make<EpisodeBackgroundProvider>(Make<BackgroundImageProvider>(tables.BackgroundTable(), assets, 1),
            Make<BackgroundThumbnailProvider>(tables.BackgroundTable(), assets, 50)));
    // The key type is part of the registration: text printers and template illustrations go by
    // int64_t, titles and template covers by int. Asking with the other type looks for a different
    // interface.
    App::Register<ById>(Make<TextPrinterImageProvider>(tables.TextPrinterTable(), assets, 50), EPISODE_TEXT_PRINTER);
    App::Register<ByIndex>(Make<TitleImageProvider>(tables.EpisodeTitleTable(), assets, 50), EPISODE_TITLE);
    App::Register<ById>(Make<TemplateIllustrationImageProvider>(tables.IllustrationTable(), assets, 50), EPISODE_ILLUSTRATION_TEMPLATE);
    // Illustrations follow the pattern of the covers: uploads here, local files next, and the
    // templates above.
    App::Register<ByText>(Make<S3ImageProvider>(server, 50), EPISODE_ILLUSTRATION);
    App::Register<ByText>(Make<FileImageProvider>(50), EPISODE_ILLUSTRATION_FILE);
    // Yields materials, not pictures, and is therefore registered under the asset interface.
    App::Register<IAssetProvider<int, Material>>(
        Make<BackgroundEffectProvider>(tables.BGEffectTable(), assets, 50), EPISODE_BACKGROUND_EFFECT);
    App::Register<ByText>(Make<S3ImageProvider>(server, 50), EVENT_BANNER);
}

void RegisterAuthorServices(Repositories& repositories, AppTableMgr const& tables, Ref<AccountService> const& account)
{
    // Each of these three is handed the one before it: the dyeing goes into the parts, the parts
    // into the characters. The order cannot be changed.
    auto const dyeing = App::Register(Make<DyeingService>(tables.PaletteTable()));
    auto const parts = App::Register(Make<CharacterPartService>(tables.SpinePartsTable(), tables.SpineCustomPartsTable(), dyeing));
    App::Register(Make<CharacterService>(repositories.Get<NetworkCharacterRepository>(), parts, account));
    // Novels, episodes and scripts have a repository each, and this service brings the three
    // together.
    App::Register(Make<WorkshopService>(repositories.Get<NetworkWorkshopNovelRepository>(),
        repositories.Get<NetworkWorkshopEpisodeRepository>(), repositories.Get<NetworkWorkshopEpisodeScriptRepository>(), account));
    App::Register(Make<NovelSettingService>(repositories.Get<NetworkNovelSettingRepository>()));
    App::Register(Make<IllustrationService>(repositories.Get<NetworkIllustrationRepository>()));
}

void RegisterReaderServices(Repositories& repositories, Ref<AccountService> const& account, Ref<SubscriptionPassService> const& passes)
{
    // Made first because the reading place and the favorites below both take it.
    auto const content = App::Register(Make<ContentService>(account, passes, repositories.Get<NetworkContentNovelRepository>(),
        repositories.Get<NetworkContentEpisodeRepository>(), repositories.Get<NetworkContentEpisodeScriptRepository>(),
        repositories.Get<NetworkTicketCountRepository>()));
    // Gets the same episode repository as the content service, since Get returns the existing one.
    // The local storage must have been registered before.
    App::Register(Make<ReadingPlace>(
        account, content, repositories.Get<NetworkContentEpisodeRepository>(), App::Get<LocalStorage::LocalStorageMgr>()));
    App::Register(Make<FavoriteNovelService>(repositories.Get<NetworkFavoriteNovelRepository>(), content, account));
    App::Register(Make<EventBannerService>(account, repositories.Get<NetworkEventBannerRepository>()));
}

void RegisterWalletServices(Repositories& repositories, Ref<AccountService> const& account, Ref<SubscriptionPassService> const& passes,
    Ref<WalletService> const& wallet)
{
    // Made before the two ticket services, which are both handed the coins along with the wallet.
    auto const coins
        = App::Register(Make<CoinService>(repositories.Get<NetworkCoinRepository>(), repositories.Get<NetworkCoinProductRepository>(),
            repositories.Get<NetworkShopProductRepository>(), repositories.Get<NetworkCoinHistoryRepository>(), account, passes, wallet));
    // The novel and ticket count repositories are the ones that the content service already uses,
    // because the reader services were registered from the same collection.
    App::Register(Make<TicketService>(repositories.Get<NetworkContentNovelRepository>(), repositories.Get<NetworkTicketCountRepository>(),
        repositories.Get<NetworkTicketCatalogRepository>(), repositories.Get<NetworkTicketPurchaseRepository>(),
        repositories.Get<NetworkTicketUseRepository>(), wallet, coins));
    App::Register(Make<TicketHistoryService>(repositories.Get<NetworkTicketHistoryRepository>()));
    App::Register(Make<TicketUseHistoryService>(repositories.Get<NetworkTicketUseHistoryRepository>()));
    App::Register(Make<SharedTicketService>(repositories.Get<NetworkSharedTicketCountRepository>(),
        repositories.Get<NetworkSharedTicketProductCatalogRepository>(), repositories.Get<NetworkSharedTicketPurchaseRepository>(), wallet,
        coins));
    App::Register(Make<SharedTicketHistoryService>(repositories.Get<NetworkSharedTicketHistoryRepository>()));
    // Shares its repository with the coin service above.
    App::Register(Make<CoinHistoryService>(repositories.Get<NetworkCoinHistoryRepository>()));
    App::Register(Make<RentedEpisodesPurchaseService>(repositories.Get<NetworkRentedEpisodePurchaseRepository>()));
}

}

std::vector<Owned<Object>> RegisterAppServices()
{
    // These stay references to what App holds, so both must have been registered by now.
    auto const& server = *App::Get<IServerConfiguration>();
    auto const& tables = *App::Get<AppTableMgr>();
    Repositories repositories;

    // Registered directly under its interface, with no service around it.
    App::Register<INotificationSettingsRepository>(repositories.Get<NetworkNotificationSettingsRepository>());
    App::Register(Make<ModelService>());
    App::Register(Make<ServerSettingService>(repositories.Get<NetworkServerSettingRepository>()));
    // Comes early because the wallet, the ads and most of the helpers below are handed the
    // account.
    auto const account = App::Register(
        Make<AccountService>(repositories.Get<NetworkAccountRepository>(), repositories.Get<NetworkAdjustmentRepository>()));
    auto const wallet = App::Register(Make<WalletService>(account));
    // Third in a chain: the passes take the wallet, which takes the account.
    auto const passes = App::Register(Make<SubscriptionPassService>(wallet));
    // Started but not awaited, so the start-up goes on while the ads initialize.
    Run(App::Register<IAdService>(CreateAdService(server, account))->Initialize());

    RegisterImageProviders(server, tables, App::Get<AssetManagement::IAssetMgr>());
    RegisterAuthorServices(repositories, tables, account);
    RegisterReaderServices(repositories, account, passes);
    RegisterWalletServices(repositories, account, passes, wallet);
    // The caller has to keep the result for as long as the services run, because they were given
    // references and do not own their repositories.
    return std::move(repositories).Release();
}
}
