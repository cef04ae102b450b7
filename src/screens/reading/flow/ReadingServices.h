/*
 * Bundles the services of the reading flow into one value that screens, presenters and the side
 * effect channel pass on by copy.
 */
#pragma once

#include "engine/objects/Object.h"
#include "models/account/ServerSettingModel.h"

namespace Corvelle::UI
{
class UIService;
}

namespace Plumvine::Services
{
// Declarations are enough for the Ref members; a source that calls a service includes its header
// itself.
class AccountService;
class ContentService;
class IAdService;
class ReadingPlace;
class SharedTicketService;
class SubscriptionPassService;
class TicketService;
}

namespace Plumvine::Screens
{

// What every presenter needs that opens episodes.
struct ReadingServices
{
    static ReadingServices FromRegistry(Ref<UIService>);

    Ref<UIService> UI;
    // A copy, unlike the references around it.
    ServerSettingModel ServerSetting;
    Ref<Services::AccountService> Account;
    Ref<Services::IAdService> Ads;
    Ref<Services::ContentService> Content;
    Ref<Services::TicketService> Tickets;
    Ref<Services::SharedTicketService> SharedTickets;
    Ref<Services::SubscriptionPassService> Passes;
    Ref<Services::ReadingPlace> Place;
};

}
