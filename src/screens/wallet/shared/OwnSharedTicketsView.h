#pragma once

#include "engine/objects/Signal.h"
#include "engine/tasks/Cancellation.h"
#include "models/wallet/OwnSharedTicketsModel.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

struct OwnSharedTicketsViewParameter
{
    bool UseFreeTicket = false;
    int MaxFreeRentalTicketCount = 0;
    Callback<> OnFreeRentalTicketRefilled; // Time to fetch the tickets again.
};

UI_VIEW(OwnSharedTicketsView, OwnSharedTicketsViewParameter, "Screens/SharedTicket/OwnSharedTicketsView");

// The reader's free tickets with the countdown to the next one, and the paid ones.
class OwnSharedTicketsView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // None while they are not known.
    void SetOwnSharedTickets(std::optional<OwnSharedTicketsModel> const&);

private:
    auto const& Settings() const { return ParameterAs<OwnSharedTicketsViewParameter>(); }
    void SetFreeTicketCount(FormatArgument const&);
    void SetPaidTicketCount(FormatArgument const&);
    void SetFreeTicketRefillTime(std::optional<TimeSpan>);
    void StartTimer(OwnSharedTicketsModel const&);
    void StopTimer();

    Ref<SceneObject> m_freeTicketContainer;
    Ref<Text> m_freeTicketCountText;
    Ref<Text> m_freeTicketRefillTimeText;
    Ref<Text> m_paidTicketCountText;
    CancellationTokenSource m_timerSubscriber;

    TRELLIS_DESCRIBE(OwnSharedTicketsView, m_freeTicketContainer, m_freeTicketCountText, m_freeTicketRefillTimeText, m_paidTicketCountText);
};

}
