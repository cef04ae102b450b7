/*
 * Fills the bundle of services from the application registry, apart from the UI service, which the
 * caller hands in because it belongs to the caller's own view.
 */
#include "screens/reading/flow/ReadingServices.h"

#include "app/services/AccountService.h"
#include "app/services/ContentService.h"
#include "app/services/ReadingPlace.h"
#include "app/services/SharedTicketService.h"
#include "app/services/SubscriptionPassService.h"
#include "app/services/TicketService.h"
#include "app/services/ads/IAdService.h"
#include "core/App.h"

namespace Plumvine::Screens
{

using namespace Services;

ReadingServices ReadingServices::FromRegistry(Ref<UIService> service)
{
    // Without registered settings the defaults apply. The settings are copied, so a bundle keeps
    // the values it was made with.
    auto const setting = App::Get<ServerSettingModel>();
    return {
        .UI = std::move(service),
        .ServerSetting = setting ? *setting : ServerSettingModel(),
        .Account = App::Get<AccountService>(),
        .Ads = App::Get<IAdService>(),
        .Content = App::Get<ContentService>(),
        .Tickets = App::Get<TicketService>(),
        .SharedTickets = App::Get<SharedTicketService>(),
        .Passes = App::Get<SubscriptionPassService>(),
        .Place = App::Get<ReadingPlace>(),
    };
}

}
