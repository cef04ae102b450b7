/*
 * Draws the floating ticket button with its gauge, its countdown and its menu. SetOwnSharedTickets
 * is the entry for new data: it writes the counts, starts or stops the flipping icon and begins a
 * new watch on the refill, whose ticks go through ShowRefillTime. Open switches between the two
 * side widgets, and LateUpdate keeps the open menu inside the parent. OnSetup has to come first,
 * because the settings are read from its parameter.
 */
#include "screens/wallet/floating/OwnSharedTicketsFloatingButtonView.h"

#include "engine/controls/Button.h"
#include "engine/controls/ControlState.h"
#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/common/drag/UIEvent_DragDrop_Move.h"
#include "screens/reading/flow/TicketUtility.h"
#include "screens/wallet/history/SharedTicketHistoryScreenParameter.h"
#include "screens/wallet/shared/SharedTicketUtility.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(OwnSharedTicketsFloatingButtonView);

namespace
{

constexpr float timerWidth = 140;
constexpr float menuGap = 16;
constexpr float slideSeconds = 0.25f;
constexpr float flipPeriodSeconds = 60;

// Each is a horizontal scale, reached in so many sixtieths of a second.
constexpr std::pair<float, float> flipSteps[] = {{0.2f, 10}, {-1, 10}, {0.2f, 10}, {1, 11}, {0.2f, 11}, {-1, 12}, {0.2f, 14}, {1, 19}};

// Chains the steps so that each starts at the scale where the one before ended; the exchange hands
// over the old value and stores the new one. The steps add up to 97 sixtieths, about 1.6 seconds,
// and the wait fills the rest, so the icon flips once in every 60 seconds. The last step ends at
// scale 1, where the next round begins.
Tween FlipLoop(SceneObject& icon)
{
    Tween flips;
    for (auto from = 1.0f; auto const& [to, frames] : flipSteps)
        flips.Then(Tween::Value(std::exchange(from, to), to, frames / 60, [&icon](float scale) { icon.SetScale({scale, 1}); }));
    return flips.Wait(flipPeriodSeconds - flips.Duration()).Loop();
}

// Gives the filled share of the ring: 15 minutes left of 60 give 0.75. No time gives an empty
// ring. An overdue refill gives a full one, and so does a period of zero, which must not reach the
// division.
float GaugeOf(std::optional<TimeSpan> remainingTime, TimeSpan period)
{
    if (!remainingTime)
        return 0;
    if (*remainingTime < TimeSpan::Zero() || period <= TimeSpan::Zero())
        return 1;
    return static_cast<float>(1 - remainingTime->TotalSeconds() / period.TotalSeconds());
}

}

void OwnSharedTicketsFloatingButtonView::Widget::SetFreeTicketRefillTime(std::optional<TimeSpan> remainingTime) const
{
    m_freeTicketRefillTimeText->SetText(SharedTicketUtility::GetFreeRentalTicketRefillTimeString(remainingTime));
}

void OwnSharedTicketsFloatingButtonView::MenuWidget::SetFreeTicketCount(std::optional<int> count, int maxFreeRentalTicketCount) const
{
    m_freeTicketCountText->SetText(UIService::GetString(
        "USER_TEXT_AMOUNT_FREE_TICKET", count ? TicketUtility::GetTicketCountText(*count, false) : "-", maxFreeRentalTicketCount));
}

void OwnSharedTicketsFloatingButtonView::MenuWidget::SetPaidTicketCount(std::optional<int> count) const
{
    // Wrapping the number gives both branches of the conditional one type, so a dash can stand in
    // for it.
    m_paidTicketCountText->SetText(UIService::GetString("COMMON_TEXT_AMOUNT_TICKET", count ? FormatArgument(*count) : "-"));
}

void OwnSharedTicketsFloatingButtonView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    UIEvent_DragDrop_Move::AddEvent_DragDropMove(Node(), {timerWidth, 0});
    // The conditional yields a reference to one of the two members, not a copy, which Open relies
    // on.
    m_ticketButton->OnClick(this, [this] { Open(m_timerWidget.m_container->IsActive() ? m_menuWidget : m_timerWidget); });
    m_menuWidget.m_moveToSharedTicketHistoriesButton->OnClick(this,
        [this]
        {
            // Puts the countdown back first, so the menu is no longer open when the user returns
            // from the history.
            Open(m_timerWidget);
            Service().ShowSceneUI<SharedTicketHistoryScreen>();
        });
    Open(m_timerWidget);
}

void OwnSharedTicketsFloatingButtonView::SetOwnSharedTickets(std::optional<OwnSharedTicketsModel> const& tickets)
{
    auto const rentalCount = tickets ? std::optional(tickets->GetCountByCategory(TicketCategory::Rental)) : std::nullopt;
    m_menuWidget.SetFreeTicketCount(rentalCount, Settings().MaxFreeRentalTicketCount);
    m_menuWidget.SetPaidTicketCount(tickets ? std::optional(tickets->PossessionTicketCount) : std::nullopt);
    // An empty optional compares as less than any number, so an unknown count is treated here like
    // a count of 0.
    ShowState(m_ticketIcon->Node(), ControlState::On, rentalCount > 0);
    SetFlipping(rentalCount > 0);

    // Comes before the early return, so that a countdown for former tickets cannot write over the
    // unknown state.
    auto const token = m_timerSubscriber.Restart(DestroyToken());
    if (!tickets)
        return ShowRefillTime(std::nullopt);
    // When a ticket refills, the popup's callback fetches again, and the new tickets come back
    // into this method and start the next watch.
    Run(SharedTicketUtility::WatchRefill(
        *tickets, Settings().MaxFreeRentalTicketCount, [this](auto time) { ShowRefillTime(time); }, Settings().OnFreeTicketRefilled,
        token));
}

// The menu stands left of the button and grows upwards, unless the button was dragged to where that leaves no room.
void OwnSharedTicketsFloatingButtonView::LateUpdate()
{
    // The place is worked out in each frame while the menu is open, as the button can be dragged
    // meanwhile.
    if (!m_menuWidget.m_container->IsActive())
        return;
    auto& menu = *m_menuWidget.m_container->Parent();
    auto const room = Node().Parent()->LocalRect();
    auto const corner = Node().LocalPosition().XY() + Node().LocalRect().Min();
    auto const left = -menuGap - menu.Size().X;
    // With a menu 300 wide, left is -316. In a room that starts at X 0, a button corner at 400
    // keeps the menu on the left, while a corner at 200 would put it at -116, so it goes to the
    // right. In height, a room up to 1000, a corner at 900 and a menu of 250 give -150, which
    // moves the menu down. With the corner at 500 there is room, and the offset stays 0.
    menu.SetAnchoredPosition(
        {corner.X + left >= room.Min().X ? left : Node().Size().X + menuGap, std::min(room.Max().Y - corner.Y - menu.Size().Y, 0.0f)});
}

// Tells the widgets apart by address and keeps a reference for the tween, so it has to be given
// m_timerWidget or m_menuWidget itself. With a copy both containers would be hidden.
void OwnSharedTicketsFloatingButtonView::Open(Widget const& widget)
{
    m_timerWidget.m_container->SetActive(&widget == &m_timerWidget);
    m_menuWidget.m_container->SetActive(&widget == &m_menuWidget);
    auto const slideIn = [&widget](float progress)
    {
        widget.m_container->SetOpacity(progress);
        // With m_slide at 40, a progress of 0.25 leaves the container 30 from its place.
        widget.m_container->SetAnchoredPosition({widget.m_slide * (1 - progress), 0});
    };
    m_widgetTweens.Stop();
    Run(m_widgetTweens.Play(Tween::Progress(slideSeconds, slideIn, EasingFunctionType::CubicOut)));
}

void OwnSharedTicketsFloatingButtonView::ShowRefillTime(std::optional<TimeSpan> remainingTime)
{
    // Both widgets are written, the hidden one too, so a tap shows the current time at once.
    m_timerWidget.SetFreeTicketRefillTime(remainingTime);
    m_menuWidget.SetFreeTicketRefillTime(remainingTime);
    m_timerGauge->SetFillAmount(GaugeOf(remainingTime, Settings().FreeRentalTicketRefillTime));
}

void OwnSharedTicketsFloatingButtonView::SetFlipping(bool flips)
{
    // A running loop is left alone, or each new set of tickets would start it over.
    if (flips && !m_iconTweens.IsRunning())
        Run(m_iconTweens.Play(FlipLoop(m_ticketIcon->Node())));
    // OnDisabled also ends up here, possibly with no icon set.
    if (flips || !m_ticketIcon)
        return;
    m_iconTweens.Stop();
    // The loop may stop while the icon is narrow or mirrored, so the scale is put back.
    m_ticketIcon->Node().SetScale({1, 1});
}

}
