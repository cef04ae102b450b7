/*
 * Turns coin history rows into text for the list. The kind of a row is a variant: KindOf chooses
 * the word in front of the amount, and one DetailOf overload for each alternative writes the
 * detail line. The item view puts these together with the time and, for a ticket purchase, the
 * title of the novel.
 */
#include "screens/wallet/history/CoinHistoryListView.h"

#include "core/App.h"
#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/ShopItemTable.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

namespace
{

constexpr auto noDetail = "-";

std::string KindOf(CoinHistoryModel const& row)
{
    if (std::holds_alternative<std::monostate>(row.Kind))
        return {};
    if (std::holds_alternative<CoinHistoryModel::PaidCharge>(row.Kind))
        return UIService::GetString("USER_TEXT_CHARGE_COIN_HISTORY");
    // An expired free grant took coins away, so it shares the wording for spending with the
    // purchases. Only a grant that has not expired counts as a free charge.
    auto const* const grant = std::get_if<CoinHistoryModel::FreeCharge>(&row.Kind);
    return UIService::GetString(grant && !grant->IsExpired() ? "USER_TEXT_CHARGE_COIN_HISTORY_FREE" : "USER_TEXT_SPEND_COIN_HISTORY");
}

std::string TicketsText(std::string const& typeKey, int count)
{
    return UIService::GetString("USER_TEXT_TICKET_PURCHASE_INFORMATION", UIService::GetString(typeKey), count);
}

// std::visit picks among these overloads by the type of the kind, so a new alternative in the
// variant will not compile until it has one of its own.
std::string DetailOf(std::monostate)
{
    return noDetail;
}

std::string DetailOf(CoinHistoryModel::PaidCharge const& charge)
{
    // A price of 0 or a blank price text shows the dash.
    return charge.Price != 0 && !IsEmptyOrWhiteSpace(charge.PriceString) ? charge.PriceString : noDetail;
}

std::string DetailOf(CoinHistoryModel::FreeCharge const& grant)
{
    if (grant.IsExpired())
        return UIService::GetString("USER_TEXT_FREE_COIN_EXTINCT");
    return UIService::GetString("USER_TEXT_FREE_COIN_EXPIRY_DATE", grant.ExpiredAt.ToLocalTime());
}

std::string DetailOf(CoinHistoryModel::TicketPurchase const& purchase)
{
    return TicketsText(GetLocalKey(purchase.TicketType), purchase.TicketCount);
}

std::string DetailOf(CoinHistoryModel::SharedTicketPurchase const& purchase)
{
    // A shared ticket purchase always gets the name of the Possession type.
    return TicketsText(GetLocalKey(SharedTicketType::Possession), purchase.TicketCount);
}

std::string DetailOf(CoinHistoryModel::SubscriptionPassPurchase const& purchase)
{
    auto const item = App::Get<AppTableMgr>()->ShopItemTable().Get(purchase.ProductItemId);
    // A product that is not found in the shop table shows the dash.
    return item ? UIService::GetString(item->GetNameLocalKey()) : noDetail;
}

}

class CoinHistoryListItemView final : public SimpleListItemView<Shared<CoinHistoryModel>>
{
    void UpdateUI() override
    {
        auto const* const tickets = std::get_if<CoinHistoryModel::TicketPurchase>(&m_item->Kind);
        // The sign is dropped because the word in front already tells the direction: -30 appears
        // as 30 behind the wording for spending.
        m_titleText->SetText(KindOf(*m_item) + GetString("COMMON_TEXT_COIN", std::abs(m_item->CoinCount)));
        // Icon and title are set for the other kinds too, so a row that is given a new item does
        // not keep the title of its last one.
        m_novelIcon->Node().SetActive(tickets != nullptr);
        m_novelTitleText->SetText(tickets ? tickets->NovelTitle : "");
        m_timestampText->SetText(GetString("USER_TEXT_COIN_HISTORY_MOMENT", m_item->CreatedAt.ToLocalTime()));
        m_detailText->SetText(std::visit([](auto const& kind) { return DetailOf(kind); }, m_item->Kind));
    }

    Ref<Text> m_titleText;
    Ref<Image> m_novelIcon;
    Ref<Text> m_novelTitleText;
    Ref<Text> m_timestampText;
    Ref<Text> m_detailText;

    TRELLIS_DESCRIBE(CoinHistoryListItemView, m_titleText, m_novelIcon, m_novelTitleText, m_timestampText, m_detailText);
};

using CoinHistoryListAdapter = SimpleListAdapter<Shared<CoinHistoryModel>>;

TRELLIS_COMPONENT(CoinHistoryListItemView);
TRELLIS_COMPONENT(CoinHistoryListAdapter);
TRELLIS_COMPONENT(CoinHistoryListView);

}
