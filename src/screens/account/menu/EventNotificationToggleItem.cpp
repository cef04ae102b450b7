/*
 * Writes the day of the user's agreement into a switch row, or takes it away.
 */
#include "screens/account/menu/EventNotificationToggleItem.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(EventNotificationToggleItem);

void EventNotificationToggleItem::ShowAcceptedDate(DateTimeOffset dateTime)
{
    // Converted before it is split, as the day can differ: 23:00 UTC on 31 March is 1 April at
    // UTC+2.
    auto const date = dateTime.ToLocalTime().Calendar();
    SetText(m_notificationAcceptedDateText, {"USER_TEXT_NOTIFICATION_AGREE_DATE", date.Year, date.Month, date.Day});
}

void EventNotificationToggleItem::HideAcceptedDate()
{
    m_notificationAcceptedDateText->SetText({});
    m_notificationAcceptedDateText->Node().SetActive(false);
}

}
