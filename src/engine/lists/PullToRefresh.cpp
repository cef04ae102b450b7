#include "engine/lists/PullToRefresh.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/lists/Scroller.h"

namespace Trellis
{

TRELLIS_COMPONENT(PullIndicator);
TRELLIS_COMPONENT(PullToRefresh);

void PullIndicator::SetShown(bool isShown)
{
    m_isShown = isShown;
    Node().SetActive(isShown);
}

void PullIndicator::OnPull(double)
{
    if (!m_isShown)
        SetShown(true);
}

void PullIndicator::OnRefreshed(bool autoHide)
{
    if (autoHide)
        SetShown(false);
}

void PullIndicator::OnRefreshCancelled()
{
    SetShown(false);
}

void PullToRefresh::Hide()
{
    m_state = State::Resting;
    if (m_indicator)
        m_indicator->SetShown(false);
}

void PullToRefresh::OnCreated()
{
    m_scroller = Node().Find<Scroller>();
    m_indicator = Node().FindDown<PullIndicator>();
    m_scroller->PositionChanged.Connect(this, [this](double) { FollowPull(); });
    m_scroller->DragEnded.Connect(this, [this] { Release(); });
    Hide();
}

void PullToRefresh::OnEnabled()
{
    m_scroller->SetAlwaysStretches(true);
}

void PullToRefresh::OnDisabled()
{
    if (m_scroller)
        m_scroller->SetAlwaysStretches(false);
    CancelPull();
}

// A wheel stretches no end, and its user would take the list for complete. So turning on at the end counts as one full pull.
void PullToRefresh::Update()
{
    auto const isWheelAtEnd = m_scroller->Motion().WheelDirection() > 0 && m_scroller->DistanceToEnd() < 1;
    if (!std::exchange(m_isWheelAtEnd, isWheelAtEnd) && isWheelAtEnd && m_pullsAtEnd && m_state == State::Resting)
        Refresh(-1);
}

double PullToRefresh::Power() const
{
    auto const power = -m_scroller->Motion().Overshoot() / m_pullDistance;
    return IsEnabled() && (power > 0 ? m_pullsAtStart : m_pullsAtEnd) ? power : 0;
}

void PullToRefresh::FollowPull()
{
    if (IsRefreshing() || !m_scroller->IsDragging())
        return;
    if (Power() == 0)
    {
        CancelPull();
        return;
    }
    m_state = State::Pulling;
    if (m_indicator)
        m_indicator->OnPull(Power());
}

void PullToRefresh::Release()
{
    if (IsRefreshing())
        return;
    if (auto const power = Power(); std::abs(power) < 1)
        CancelPull();
    else
        Refresh(power);
}

void PullToRefresh::Refresh(double power)
{
    m_state = m_autoHide ? State::Resting : State::Refreshing;
    if (m_indicator)
    {
        m_indicator->OnPull(power);
        m_indicator->OnRefreshed(m_autoHide);
    }
    Refreshed(power > 0 ? 1.0f : -1.0f);
}

void PullToRefresh::CancelPull()
{
    if (m_state != State::Pulling)
        return;
    m_state = State::Resting;
    if (m_indicator)
        m_indicator->OnRefreshCancelled();
}

}
