/*
 * Declares a switch row with an extra date label, which its owner shows or hides as the agreement
 * changes.
 */
#pragma once

#include "engine/format/DateTime.h"
#include "screens/account/menu/MenuToggleItem.h"

namespace Plumvine::Screens
{

using EventNotificationToggleItemParameter = MenuToggleItemParameter;

UI_VIEW(EventNotificationToggleItem, EventNotificationToggleItemParameter, "Screens/User/Menu/EventNotificationToggleItem");

// A switch row that can tell when the user agreed.
class EventNotificationToggleItem final : public MenuToggleItem
{
public:
    // Accepts a time of any offset; the label gives the local day.
    void ShowAcceptedDate(DateTimeOffset);
    // Not final: ShowAcceptedDate makes the label visible again.
    void HideAcceptedDate();

private:
    Ref<Text> m_notificationAcceptedDateText;

    TRELLIS_DESCRIBE(EventNotificationToggleItem, m_notificationAcceptedDateText);
};

}
