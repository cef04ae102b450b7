#pragma once

#include "engine/objects/Signal.h"
#include "engine/tween/TweenGroup.h"
#include "models/wallet/OwnSharedTicketsModel.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

struct OwnSharedTicketsFloatingButtonViewParameter
{
    int MaxFreeRentalTicketCount = 0;
    TimeSpan FreeRentalTicketRefillTime; // Of one ticket.
    Callback<> OnFreeTicketRefilled;
};

// A round button whose ring fills towards the next free ticket. A tap switches between the countdown beside it and a menu.
class OwnSharedTicketsFloatingButtonView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // None while they are not known.
    void SetOwnSharedTickets(std::optional<OwnSharedTicketsModel> const&);

private:
    // The container slides in from so far to the right.
    struct Widget
    {
        Ref<SceneObject> m_container;
        Ref<Text> m_freeTicketRefillTimeText;
        float m_slide = 0;

        void SetFreeTicketRefillTime(std::optional<TimeSpan>) const;

        TRELLIS_DESCRIBE(Widget, m_container, m_freeTicketRefillTimeText, m_slide);
    };

    using TimerWidget = Widget;

    // A count is none while it is not known.
    struct MenuWidget : Widget
    {
        Ref<Text> m_freeTicketCountText;
        Ref<Text> m_paidTicketCountText;
        Ref<Button> m_moveToSharedTicketHistoriesButton;

        void SetFreeTicketCount(std::optional<int>, int maxFreeRentalTicketCount) const;
        void SetPaidTicketCount(std::optional<int>) const;

        TRELLIS_DESCRIBE_DERIVED(MenuWidget, Widget, m_freeTicketCountText, m_paidTicketCountText, m_moveToSharedTicketHistoriesButton);
    };

    auto const& Settings() const { return ParameterAs<OwnSharedTicketsFloatingButtonViewParameter>(); }
    void OnDisabled() override { SetFlipping(false); }
    void LateUpdate() override;
    void Open(Widget const&);
    void ShowRefillTime(std::optional<TimeSpan>);
    void SetFlipping(bool);

    Ref<Image> m_ticketIcon;
    Ref<Image> m_timerGauge;
    Ref<Button> m_ticketButton;
    TimerWidget m_timerWidget;
    MenuWidget m_menuWidget;
    TweenGroup m_widgetTweens{this};
    TweenGroup m_iconTweens{this};
    CancellationTokenSource m_timerSubscriber;

    TRELLIS_DESCRIBE(OwnSharedTicketsFloatingButtonView, m_ticketIcon, m_timerGauge, m_ticketButton, m_timerWidget, m_menuWidget);
};

}
