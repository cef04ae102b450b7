#include "models/episodes/ContentLicenseStateModel.h"
#include "models/wallet/OwnSharedTicketsModel.h"
#include "models/wallet/OwnTicketsModel.h"
#include "models/wallet/ShopProductModel.h"
#include "models/wallet/TicketProducts.h"
#include "tests/foundation/support/ShippedData.h"

#include <gtest/gtest.h>

namespace Plumvine
{

namespace
{

TEST(OwnTicketsModel, TicketsThatCostNothingAreSpentFirst)
{
    struct Case
    {
        OwnTicketsModel Tickets;
        TicketType Rental, Possession;
    } const cases[] = {
        {{1, 1, 1, 1, 1, 1, 1}, TicketType::EventRental, TicketType::WaitForFreePossession},
        {{1, 1, 0, 1, 1, 0, 1}, TicketType::WaitForFreeRental, TicketType::PresentPossession},
        {{1, 0, 0, 1, 1, 0, 0}, TicketType::PresentRental, TicketType::PaidPossession},
        {{1, 0, 0, 0, 0, 0, 0}, TicketType::PaidRental, TicketType::None},
    };
    for (auto const& each : cases)
    {
        EXPECT_EQ(each.Tickets.GetUsableTicketTypeByPriority(TicketCategory::Rental), each.Rental);
        EXPECT_EQ(each.Tickets.GetUsableTicketTypeByPriority(TicketCategory::Possession), each.Possession);
    }
    OwnTicketsModel const tickets{1, 2, 4, 8, 16, 32, 64};
    EXPECT_EQ(tickets.GetCountByCategory(TicketCategory::Rental), 15);
    EXPECT_EQ(tickets.GetCountByCategory(TicketCategory::None), 0);
    EXPECT_EQ(tickets.AllTicketsCount(), 127);
}

TEST(OwnTicketsModel, SumsStopAtTheLargestCount)
{
    constexpr auto most = std::numeric_limits<int>::max();
    EXPECT_EQ((OwnTicketsModel{most, 1}).GetCountByCategory(TicketCategory::Rental), most);
    EXPECT_EQ((OwnTicketsModel{.PaidRentalTicketCount = most, .PaidPossessionTicketCount = 1}).AllTicketsCount(), most);
    EXPECT_EQ((OwnSharedTicketsModel{most, std::nullopt, 1}).GetCountByCategory(TicketCategory::Rental), most);
}

TEST(OwnSharedTicketsModel, CountsDownOnlyToAKnownRefill)
{
    auto const now = DateTimeOffset::UtcNow();
    OwnSharedTicketsModel const tickets{2, now + TimeSpan::FromMinutes(5), 1, 0};
    EXPECT_EQ(tickets.GetUsableTicketTypeByPriority(TicketCategory::Rental), SharedTicketType::EventRental);
    EXPECT_EQ(tickets.GetUsableTicketTypeByPriority(TicketCategory::Possession), SharedTicketType::None);
    EXPECT_EQ(tickets.GetRemainingFreeRentalTicketRefillTime(now), TimeSpan::FromMinutes(5));
    EXPECT_LT(OwnSharedTicketsModel::EMPTY().GetRemainingFreeRentalTicketRefillTime(), TimeSpan::Zero());
}

TEST(PurchaseTicketModel, TotalIsTheSumOfThePackages)
{
    auto const purchase
        = PurchaseTicketModel::Builder(7, TicketProductType::Rental, 3).AddPackage({1, 1, 2}, 4).AddPackage({2, 10, 20}, 2).Build();
    EXPECT_EQ(purchase.TotalCoinCount, 48);
    EXPECT_EQ(purchase.Packages.back().Product.Id, 2);

    constexpr auto most = std::numeric_limits<int>::max();
    EXPECT_EQ(PurchaseTicketModel::Builder(7, TicketProductType::Rental, 3).AddPackage({1, 1, most}, 2).Build().TotalCoinCount, most);
}

TEST(ContentLicenseStateModel, OnlyRentalsAndPassesRunOut)
{
    std::vector<LicenseKind> expired;
    std::ranges::copy_if(
        EnumValues<LicenseKind>(), std::back_inserter(expired), [](auto kind) { return ContentLicenseStateModel{kind}.IsExpired(); });
    EXPECT_EQ(
        expired, (std::vector{LicenseKind::FreeAds, LicenseKind::RentedPremiumPass, LicenseKind::AdsRental, LicenseKind::TicketRental}));
    EXPECT_FALSE((ContentLicenseStateModel{LicenseKind::TicketRental, DateTimeOffset::UtcNow() + TimeSpan::FromHours(1)}.IsExpired()));
}

TEST(ShopProductModel, TakesItsTextsFromItsOwnRowOrHasNone)
{
    ShopProductModel const pass{.ItemId = 101};
    EXPECT_EQ(pass.GetSpriteName(), std::nullopt);
    Testing::LoadShippedData();
    EXPECT_EQ(pass.GetNameLocalKey(), "SHOP_ITEM_NAME_PREMIUM_PASS_7");
    EXPECT_EQ(ShopProductModel{.ItemId = 9999}.GetNameLocalKey(), std::nullopt);
}

}

}
