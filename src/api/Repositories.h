#pragma once

#include "core/Namespaces.h"

namespace Plumvine::Network
{

// The services are handed these, and their headers need the names alone. That keeps the packets out of the screens.
using IAccountRepository = class NetworkAccountRepository;
using INotificationSettingsRepository = class NetworkNotificationSettingsRepository;
using IServerSettingRepository = class NetworkServerSettingRepository;

using IContentEpisodeRepository = class NetworkContentEpisodeRepository;
using IContentNovelRepository = class NetworkContentNovelRepository;
using IEventBannerRepository = class NetworkEventBannerRepository;
using IFavoriteNovelRepository = class NetworkFavoriteNovelRepository;

using IContentEpisodeScriptRepository = class NetworkContentEpisodeScriptRepository;
class IWorkshopEpisodeScriptRepository; // An interface, since a test has its own.

using ICoinHistoryRepository = class NetworkCoinHistoryRepository;
using ICoinProductRepository = class NetworkCoinProductRepository;
using ICoinRepository = class NetworkCoinRepository;
using IRentedEpisodePurchaseRepository = class NetworkRentedEpisodePurchaseRepository;
using ISharedTicketCountRepository = class NetworkSharedTicketCountRepository;
using ISharedTicketHistoryRepository = class NetworkSharedTicketHistoryRepository;
using ISharedTicketProductCatalogRepository = class NetworkSharedTicketProductCatalogRepository;
using ISharedTicketPurchaseRepository = class NetworkSharedTicketPurchaseRepository;
using IShopProductRepository = class NetworkShopProductRepository;
using ITicketCatalogRepository = class NetworkTicketCatalogRepository;
using ITicketCountRepository = class NetworkTicketCountRepository;
using ITicketHistoryRepository = class NetworkTicketHistoryRepository;
using ITicketPurchaseRepository = class NetworkTicketPurchaseRepository;
using ITicketUseHistoryRepository = class NetworkTicketUseHistoryRepository;
using ITicketUseRepository = class NetworkTicketUseRepository;

using IAdjustmentRepository = class NetworkAdjustmentRepository;
using ICharacterRepository = class NetworkCharacterRepository;
using IIllustrationRepository = class NetworkIllustrationRepository;
using INovelSettingRepository = class NetworkNovelSettingRepository;
using IWorkshopEpisodeRepository = class NetworkWorkshopEpisodeRepository;
using IWorkshopNovelRepository = class NetworkWorkshopNovelRepository;

}
