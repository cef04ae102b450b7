#pragma once

#include "core/Namespaces.h"
#include "engine/base/Enum.h"
#include "engine/format/DateTime.h"

namespace Plumvine
{

TRELLIS_ENUM(
    LicenseKind, int, Empty, Free, FreeAds, RentedPremiumPass, Paid, Possession, AdsRental, TicketRental, PremiumPassRental, Author);

// The reader's right to an episode.
struct ContentLicenseStateModel
{
    LicenseKind Kind = LicenseKind::Empty;

    // The end of the rental, or of the reader's pass for FreeAds and RentedPremiumPass.
    DateTimeOffset ExpiredAt;

    // The two kinds that depend on the premium pass are no rentals.
    bool IsRental() const { return Kind == LicenseKind::AdsRental || Kind == LicenseKind::TicketRental; }
    bool DependsOnPass() const { return Kind == LicenseKind::FreeAds || Kind == LicenseKind::RentedPremiumPass; }
    bool IsExpired() const { return (IsRental() || DependsOnPass()) && DateTimeOffset::UtcNow() > ExpiredAt; }

    bool operator==(ContentLicenseStateModel const&) const = default;
};

}
