#pragma once

#include "engine/tasks/Task.h"
#include "models/wallet/OwnSharedTicketsModel.h"
#include "ui/UIBase.h"

#include <functional>

namespace Plumvine::Screens
{

struct SharedRentalTicketButtonViewParameter
{
    TimeSpan RemainingTime;
    // Gets the tickets that the view fetched, when IsTicketRefilled turns true.
    std::function<void(OwnSharedTicketsModel const&)> OnTicketRefilled;
};

UI_VIEW(SharedRentalTicketButtonView, SharedRentalTicketButtonViewParameter, "Screens/Content/Shared/SharedRentalTicketButton");

// The content of a dialog's rental button while the reader has no free ticket: it counts down to the next one.
class SharedRentalTicketButtonView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // True once the server has reported at least one rental ticket.
    bool IsTicketRefilled() const { return m_isTicketRefilled; }

private:
    Task<> WaitForTicketAsync(TimeSpan remainingTime);
    void ShowTime(std::optional<TimeSpan>);
    void ShowTickets(OwnSharedTicketsModel const&);

    Ref<Text> m_subText;
    bool m_isTicketRefilled = false;

    TRELLIS_DESCRIBE(SharedRentalTicketButtonView, m_subText);
};

}
