#include "screens/browse/library/TicketHistoryListView.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"

namespace Plumvine::Screens
{

class TicketHistoryListItemView final : public SimpleListItemView<Shared<TicketHistoryModel>>
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void UpdateUI() override;
    void SetNovelTitleText();
    void SetTicketTypeText();
    void SetTimeStampText();
    void SetTicketCategoryText();

    Ref<Button> m_button;
    Ref<Text> m_novelTitleText;
    Ref<Text> m_ticketTypeText;
    Ref<Text> m_expirationTimeStampText;
    Ref<Text> m_timeStampText;
    Ref<Text> m_ticketCategoryText;

    TRELLIS_DESCRIBE(TicketHistoryListItemView, m_button, m_novelTitleText, m_ticketTypeText, m_expirationTimeStampText, m_timeStampText,
        m_ticketCategoryText);
};

using TicketHistoryListAdapter = SimpleListAdapter<Shared<TicketHistoryModel>>;

TRELLIS_COMPONENT(TicketHistoryListItemView);
TRELLIS_COMPONENT(TicketHistoryListAdapter);
TRELLIS_COMPONENT(TicketHistoryListView);

void TicketHistoryListItemView::OnSetup(UIParameter const& parameter)
{
    SimpleListItemView::OnSetup(parameter);
    m_button->SetOnClick(this, [this] { ParameterAs<TicketHistoryListItemViewParameter>().OnClickItem(*m_item); });
}

void TicketHistoryListItemView::UpdateUI()
{
    SetNovelTitleText();
    SetTicketTypeText();
    SetTimeStampText();
    SetTicketCategoryText();
}

void TicketHistoryListItemView::SetNovelTitleText()
{
    m_novelTitleText->SetText(m_item->NovelTitle.empty() ? "-" : m_item->NovelTitle);
}

void TicketHistoryListItemView::SetTimeStampText()
{
    m_timeStampText->SetText(GetString("LIBRARY_TEXT_TICKET_STORAGE_HISTORY_MOMENT", m_item->CreatedAt.ToLocalTime()));
}

void TicketHistoryListItemView::SetTicketTypeText()
{
    auto const key = GetLocalKey(m_item->TicketType);
    m_ticketTypeText->SetText(
        IsEmptyOrWhiteSpace(key) ? "-" : GetString("LIBRARY_TEXT_TICKET_HISTORY_INFORMATION", GetString(key), m_item->TicketCount));
    auto const& expiry = m_item->ExpiredAt;
    m_expirationTimeStampText->SetText(expiry ? GetString("LIBRARY_TEXT_TICKET_EXPIRY_DATE", expiry->ToLocalTime()) : "");
}

void TicketHistoryListItemView::SetTicketCategoryText()
{
    auto const category = m_item->TicketCategory();
    auto const key = GetLocalKey(category);
    m_ticketCategoryText->SetText(
        IsEmptyOrWhiteSpace(key) ? "-" : GetString(key) + " " + GetString("COMMON_TEXT_TICKET_AMOUNT", m_item->UsableTicketCount));
    m_ticketCategoryText->SetColour(StyleSheet::Colour(LookOf(category).Colour));
}

}
