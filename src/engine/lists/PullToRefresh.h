#pragma once

#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "engine/objects/Signal.h"

namespace Trellis
{

class Scroller;

// What shows a pull and the refresh after it. Its object is active while it is shown.
class PullIndicator : public Component
{
public:
    virtual void SetShown(bool);

    // The power is positive at the start of the list and negative at its end; from 1 or -1 on, a release refreshes.
    virtual void OnPull(double power);
    virtual void OnRefreshed(bool autoHide);
    virtual void OnRefreshCancelled();

private:
    bool m_isShown = false;
};

// Turns a pull beyond an end of the scroller of its object into a request, and shows it with the indicator among its
// descendants, if there is one. It does nothing while it is disabled.
class PullToRefresh final : public Component
{
public:
    // The sign is 1 for a pull at the start and -1 for one at the end.
    Signal<float> Refreshed;

    void SetPullsAtEnd(bool value) { m_pullsAtEnd = value; }

    // Without autoHide the indicator stays, and further pulls count for nothing, until Hide is called.
    bool IsRefreshing() const { return m_state == State::Refreshing; }
    void Hide();

private:
    enum class State
    {
        Resting,
        Pulling,
        Refreshing,
    };

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Update() override;

    double Power() const;
    void FollowPull();
    void Release();
    void Refresh(double power);
    void CancelPull();

    float m_pullDistance = 160; // How far the content has to come for a full pull.
    bool m_pullsAtStart = true;
    bool m_pullsAtEnd = false;
    bool m_autoHide = false;

    Ref<Scroller> m_scroller;
    Ref<PullIndicator> m_indicator;
    State m_state = State::Resting;
    bool m_isWheelAtEnd = false;

    TRELLIS_DESCRIBE(PullToRefresh, m_pullDistance, m_pullsAtStart, m_pullsAtEnd, m_autoHide);
};

}
