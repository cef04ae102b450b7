/*
 * Keeps a pausable, scalable clock that adds up the engine's frame deltas, and offers the engine's
 * own time through the same interface.
 */
#include "player/clocks/TimeProvider.h"

#include "engine/base/Shutdown.h"
#include "engine/tasks/Frame.h"

#include <algorithm>

namespace Plumvine::Episode
{

TimeProvider::TimeProvider()
    : m_lastFrameCount(Trellis::Time::FrameCount())
{
}

void TimeProvider::Update()
{
    // A second call in one frame must not add the delta again.
    if (Trellis::Time::FrameCount() <= m_lastFrameCount)
        return;
    m_lastFrameCount = Trellis::Time::FrameCount();

    // A pause or a negative scale gives 0, so time stands still and never runs back. At scale 2, a
    // delta of 0.02 adds 0.04.
    auto const scale = m_isPaused ? 0 : std::max(m_timeScale, 0.f);
    m_deltaTime = scale * Trellis::Time::Delta();
    m_unscaledDeltaTime = scale * Trellis::Time::UnscaledDelta();
    m_time += m_deltaTime;
    m_unscaledTime += m_unscaledDeltaTime;
}

Task<> TimeProvider::RunAsync()
{
    // Tested after each wait, since the clock may be destroyed meanwhile.
    while (!IsDestroyed())
    {
        Update();
        co_await Frame::Start();
    }
}

Ref<EngineTimeProvider> EngineTimeProvider::Instance()
{
    return &Singleton<EngineTimeProvider>();
}

float EngineTimeProvider::Time() const
{
    return static_cast<float>(Trellis::Time::Elapsed());
}

float EngineTimeProvider::DeltaTime() const
{
    return Trellis::Time::Delta();
}

float EngineTimeProvider::UnscaledTime() const
{
    return static_cast<float>(Trellis::Time::UnscaledElapsed());
}

float EngineTimeProvider::UnscaledDeltaTime() const
{
    return Trellis::Time::UnscaledDelta();
}

float EngineTimeProvider::TimeScale() const
{
    return Trellis::Time::Scale();
}

void EngineTimeProvider::SetTimeScale(float scale)
{
    Trellis::Time::SetScale(scale);
}

}
