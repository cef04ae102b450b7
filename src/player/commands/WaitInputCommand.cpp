/*
 * Waits on a single token that two sides can cancel: the reader through the caller's token, and
 * auto play through a handler. The handler follows the auto play property, counts time while it is
 * on, and cancels the wait when the count is full.
 */
#include "player/commands/WaitInputCommand.h"

#include "engine/tasks/Combinators.h"
#include "engine/tasks/Frame.h"
#include "player/clocks/TimeProvider.h"

namespace Plumvine::Episode
{

namespace
{

// Counts for one wait, from zero each time auto play is switched on.
class AutoPlayHandler final : public Object
{
public:
    AutoPlayHandler(Ref<ITimeProvider> timeProvider, float waitTime, CancellationTokenSource wait)
        : m_timeProvider(std::move(timeProvider))
        , m_waitTime(waitTime)
        , m_wait(std::move(wait))
    {
    }

    void Handle(bool autoPlay)
    {
        // Done for false as well: without it, a count under way would go on after auto play is
        // switched off.
        auto const token = m_count.Restart(m_wait.Token());
        if (autoPlay)
            Run(CountAsync(token));
    }

private:
    Task<> CountAsync(CancellationToken token)
    {
        // A wait time of 1 with frames of 0.4 ends after three frames, at 1.2. A time of 0 ends
        // the wait at once, and a clock that stands still holds the count.
        for (auto elapsed = 0.f; elapsed < m_waitTime; elapsed += m_timeProvider->DeltaTime())
        {
            co_await Frame::Update();
            // Checked after each frame, so that a count that was stopped doesn't end the wait.
            if (token.IsCancelled())
                co_return;
        }
        m_wait.Cancel();
    }

    Ref<ITimeProvider> m_timeProvider;
    float m_waitTime;
    CancellationTokenSource m_wait;
    CancellationTokenSource m_count;
};

}

WaitInputCommand::WaitInputCommand(Ref<ITimeProvider> timeProvider, ReadOnlyProperty<bool> autoPlayProperty, float autoPlayWaitTime)
    : m_timeProvider(std::move(timeProvider))
    , m_autoPlayProperty(std::move(autoPlayProperty))
    , m_autoPlayWaitTime(autoPlayWaitTime)
{
}

Task<> WaitInputCommand::ExecuteAsync(CancellationToken token, bool)
{
    // Spares a replay the handler and the subscription.
    if (token.IsCancelled())
        co_return;

    // A linked source lets auto play end this wait without cancelling the token that the caller
    // passed in.
    auto const wait = CancellationTokenSource::Linked({token});
    auto const handler = Make<AutoPlayHandler>(m_timeProvider, m_autoPlayWaitTime, wait);
    m_autoPlayProperty.Subscribe(handler.Get(), std::bind_front(&AutoPlayHandler::Handle, handler.Get()));
    co_await UntilCancelled(wait.Token());
}

}
