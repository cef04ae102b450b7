#include "screens/wallet/history/SharedTicketHistoryListView.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

namespace
{

std::string TitleOf(SharedTicketHistoryModel const& row)
{
    if (row.TicketType == SharedTicketType::None)
        return UIService::GetString("COMMON_TEXT_TICKET_AMOUNT", row.TicketCount);
    return UIService::GetString(
        LookOf(GetTicketCategory(row.TicketType)).SharedReceipt, UIService::GetString(GetLocalKey(row.TicketType)), row.TicketCount);
}

std::string DetailOf(SharedTicketHistoryModel const& row)
{
    if (row.TicketType == SharedTicketType::None)
        return "-";
    return UIService::GetString(GetOriginLocalKey(row.TicketType))
        + (row.ExpiredAt ? UIService::GetString("LIBRARY_TEXT_TICKET_EXPIRY_DATE", row.ExpiredAt->ToLocalTime()) : "");
}

}

class SharedTicketHistoryListItemView final : public SimpleListItemView<Shared<SharedTicketHistoryModel>>
{
    void UpdateUI() override
    {
        m_titleText->SetText(TitleOf(*m_item));
        m_timestampText->SetText(GetString("USER_TEXT_TICKET_PURCHASE_HISTORY_MOMENT", m_item->CreatedAt.ToLocalTime()));
        m_detailText->SetText(DetailOf(*m_item));
    }

    Ref<Text> m_titleText;
    Ref<Text> m_timestampText;
    Ref<Text> m_detailText;

    TRELLIS_DESCRIBE(SharedTicketHistoryListItemView, m_titleText, m_timestampText, m_detailText);
};

using SharedTicketHistoryListAdapter = SimpleListAdapter<Shared<SharedTicketHistoryModel>>;

TRELLIS_COMPONENT(SharedTicketHistoryListItemView);
TRELLIS_COMPONENT(SharedTicketHistoryListAdapter);
TRELLIS_COMPONENT(SharedTicketHistoryListView);

}
