/*
 * Decides by which right the caller reads an episode and whether that right is enough now. Of
 * works out the kind of license, and AllowsReading then judges it against the clock.
 */
#include "server/rules/Licenses.h"

namespace Plumvine::Server::Licenses
{

namespace
{

bool IsRental(License const& license)
{
    return license.Kind == LicenseKind::TicketRental || license.Kind == LicenseKind::AdsRental;
}

}

bool IsPaid(Novel const& novel, Episode const& episode)
{
    // With a MaxFreeEpisodePart of 3, part 3 of a sold novel is free and part 4 is paid.
    auto const isSold = novel.PaymentMethod != NovelPaymentMethod::None && novel.PaymentMethod != NovelPaymentMethod::Free;
    return isSold && episode.Part > novel.Setting.MaxFreeEpisodePart;
}

License Of(Call const& call, Episode const& episode)
{
    auto const& novel = call.Store.Novels.at(episode.NovelId);
    auto const* const stored = Find(call.Me().Licenses, episode.Id);
    auto const held = stored ? *stored : License();

    // The order matters: the author comes before any stored license, and a possession holds even
    // where the episode would be free or the payment method is another one.
    if (novel.UserId == call.Caller.UserId)
        return {LicenseKind::Author};
    if (held.Kind == LicenseKind::Possession)
        return held;
    if (episode.Part <= novel.Setting.MaxFreeEpisodePart)
        return {LicenseKind::Free};
    if (!IsPaid(novel, episode))
        return {call.Store.Settings.TicketUseMethod == TicketUseMethod::PremiumPass ? LicenseKind::FreeAds : LicenseKind::Free};
    if (novel.PaymentMethod == NovelPaymentMethod::PremiumPass)
        return held.Kind == LicenseKind::RentedPremiumPass ? held : License{LicenseKind::PremiumPassRental};
    return IsRental(held) ? held : License{LicenseKind::Paid};
}

bool IsRunningRental(Call const& call, License const& license)
{
    return IsRental(license) && call.Now < license.ExpiredAt;
}

bool AllowsReading(Call const& call, License const& license)
{
    switch (license.Kind)
    {
    case LicenseKind::Free:
    case LicenseKind::FreeAds:
    case LicenseKind::Possession:
    case LicenseKind::Author: return true;
    // Runs with the pass in the wallet, not with the license's own ExpiredAt.
    case LicenseKind::RentedPremiumPass: return call.Now < call.Me().Wallet.PremiumPassExpiredAt;
    // Paid and PremiumPassRental end here and are no rentals, so they do not allow reading.
    default: return IsRunningRental(call, license);
    }
}

}
