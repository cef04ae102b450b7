/*
 * Turns a reader's pass, tickets or free access into licenses on episodes. Requests for one
 * episode and for several meet in one grant step, which checks the license type, finds the
 * episode, refuses what the reader already has for good, and stores what the rental or possession
 * step returns. Those two steps spend the ticket themselves, before the license is stored.
 */
#include "server/Routes.h"
#include "server/rules/Licenses.h"
#include "server/rules/NovelPackets.h"
#include "server/rules/Novels.h"
#include "server/rules/Wallets.h"

namespace Plumvine::Server
{

namespace
{

using enum ServerTicketType;

constexpr int defaultRentalDays = 3;

// The app tells the reader which ticket was spent from the counts that it had before, so these orders are its own. Its screen for buying
// several episodes counts paid tickets alone.
using TicketOrder = std::initializer_list<ServerTicketType>;
// At namespace scope the backing arrays last as long as the program, so a TicketOrder passed by
// value stays valid.
constexpr TicketOrder rentalOrder{EventRental, RefillRental, PresentRental, PaidRental};
constexpr TicketOrder sharedRentalOrder{GeneralEventRental, GeneralRefillRental};
constexpr TicketOrder possessionOrder{RefillPossess, PresentPossess, PaidPossess};
constexpr TicketOrder bulkPossessionOrder{PaidPossess, RefillPossess, PresentPossess};

License Rent(Call& call, Novel const& novel, Episode const& episode)
{
    if (novel.PaymentMethod == NovelPaymentMethod::PremiumPass)
    {
        // A pass rental spends no ticket and sets no end of its own; the pass must still be
        // running at this moment.
        Require(call.Now < call.Me().Wallet.PremiumPassExpiredAt, ErrorCode::EXPIRED_PREMIUM_PASS);
        return {LicenseKind::RentedPremiumPass};
    }
    // Checked before a ticket is spent, so a rental that is still running costs nothing more.
    Require(!Licenses::IsRunningRental(call, Licenses::Of(call, episode)), ErrorCode::ALREADY_VALID_LICENSE);
    // A novel with RentalDays 0 is rented for 3 days from now, one with 7 for 7 days.
    auto const end = call.Now + TimeSpan::FromDays(novel.Setting.RentalDays > 0 ? novel.Setting.RentalDays : defaultRentalDays);
    if (novel.PaymentMethod == NovelPaymentMethod::ExclusivePaid)
    {
        Require(novel.Setting.IsAllowRental, ErrorCode::NOT_ALLOWED_RENTAL_NOVEL);
        Wallets::SpendTicket(call, episode, rentalOrder);
        return {LicenseKind::TicketRental, end};
    }
    if (!call.Store.Settings.UseFreeTicket)
        return {LicenseKind::AdsRental, end};
    Wallets::SpendTicket(call, episode, sharedRentalOrder);
    return {LicenseKind::TicketRental, end};
}

License Possess(Call& call, Novel const& novel, Episode const& episode, TicketOrder order)
{
    Require(novel.Setting.IsAllowPossess && novel.PaymentMethod != NovelPaymentMethod::PremiumPass, ErrorCode::NOT_ALLOWED_POSSESS_NOVEL);
    if (novel.PaymentMethod == NovelPaymentMethod::ExclusivePaid)
        Wallets::SpendTicket(call, episode, order);
    else
        Wallets::SpendTicket(call, episode, {GeneralPaidPossess});
    return {LicenseKind::Possession};
}

Episode const& GrantLicense(Call& call, int64_t episodeId, LicenseType type, TicketOrder order)
{
    Require(type == LicenseType::Rental || type == LicenseType::Possess || type == LicenseType::Free, ErrorCode::UNKNOWN_LICENSE_TYPE);
    auto const& episode = Novels::ReadableEpisode(call, episodeId);
    auto const& novel = call.Store.Novels.at(episode.NovelId);
    auto const held = Licenses::Of(call, episode);
    // Free stores nothing: it only confirms that the license already held allows reading.
    if (type == LicenseType::Free)
    {
        Require(Licenses::AllowsReading(call, held), ErrorCode::INVALID_EPISODE_LICENSE);
        return episode;
    }
    // A rental is not for good, so a reader who is renting can still go on to possess the episode.
    auto const isForGood = !Licenses::IsPaid(novel, episode) || held.Kind == LicenseKind::Possession || held.Kind == LicenseKind::Author;
    Require(!isForGood, ErrorCode::ALREADY_VALID_LICENSE);
    // The right side of an assignment runs first, so a refused rental or purchase does not leave
    // an empty license behind in the map.
    call.Me().Licenses[episodeId] = type == LicenseType::Rental ? Rent(call, novel, episode) : Possess(call, novel, episode, order);
    return episode;
}

EpisodePacket GrantOne(Call& call, LicenseRequest const& request)
{
    return ToPacket(call, GrantLicense(call, request.EpisodeId, request.LicenseType, possessionOrder));
}

void GrantSeveral(Call& call, LicensesRequest const& request)
{
    Require(!request.EpisodeIds.empty());
    for (auto const episodeId : request.EpisodeIds)
        GrantLicense(call, episodeId, request.LicenseType, bulkPossessionOrder);
}

}

void AddTicketUseRoutes(Routes& routes)
{
    routes.Add("POST /content/novel/episode/license", GrantOne);
    routes.Add("POST /content/novel/episode/licenses", GrantSeveral);
}

}
