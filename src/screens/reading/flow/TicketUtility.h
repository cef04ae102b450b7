#pragma once

#include "core/Result.h"
#include "core/Shared.h"
#include "engine/objects/Signal.h"
#include "models/account/ServerSettingModel.h"
#include "models/episodes/ContentEpisodeModel.h"
#include "models/novels/ContentNovelModel.h"
#include "models/wallet/OwnSharedTicketsModel.h"
#include "models/wallet/OwnTicketsModel.h"

namespace Corvelle::UI
{
class UIPopup;
class UIService;
}

namespace Plumvine::Services
{
class IAdService;
}

// Counts tickets in words, and asks how a paid episode is to be unlocked. Nothing here spends a ticket.
namespace Plumvine::Screens::TicketUtility
{

struct TicketUseRequest
{
    int64_t EpisodeId = 0;
    Plumvine::TicketCategory TicketCategory = TicketCategory::None;

    bool operator==(TicketUseRequest const&) const = default;
};

// Called when the dialog has closed itself; without a request when it was dismissed.
using OnTicketChosen = Callback<std::optional<TicketUseRequest>>;

struct TicketUsePopupParameter
{
    NovelSettingModel NovelSetting;
    Shared<ContentEpisodeModel> Episode;
    OwnTicketsModel OwnTickets;
    OnTicketChosen OnClick;
};

struct SharedTicketUsePopupParameter
{
    Ref<Services::IAdService> AdService;
    ServerSettingModel ServerSetting;
    NovelSettingModel NovelSetting;
    Shared<ContentEpisodeModel> Episode;
    OwnSharedTicketsModel OwnSharedTickets;
    OnTicketChosen OnClick; // Not called after an advertisement that earned no reward.
    Callback<OwnSharedTicketsModel const&> OnTicketRefilled; // A free ticket came while the dialog was open.
};

// From a million on, the text shows 999999 and says that there are more.
std::string GetTicketCountText(int ticketCount, bool includePostfix);
// The count, with its postfix, behind the name unless that is blank.
std::string GetTicketCountText(std::string_view ticketName, int ticketCount);

// The hour, on a clock of twelve, that the names of the wait-for-free tickets mention.
std::string GetLocalWaitForFreeTimeText(TimeSpan baseUtcOffset);

Ref<UIPopup> ShowTicketUsePopup(UIService&, TicketUsePopupParameter const&);
Ref<UIPopup> ShowSharedTicketUsePopup(UIService&, SharedTicketUsePopupParameter const&);

// False when the ticket has to be bought first; an error when the novel is not sold by tickets, or for no category.
Result<bool> HasTicket(ServerSettingModel const&, NovelSettingModel const&, NovelPaymentMethod, OwnTicketsModel const&,
    OwnSharedTicketsModel const&, TicketCategory);

}
