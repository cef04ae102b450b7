#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Object.h"
#include "engine/tasks/Task.h"

#include <cstdint>

namespace Plumvine::Episode
{

// A clock in seconds. What takes time on the stage adds up DeltaTime, so that the reader's pause and speed hold for all of it.
class ITimeProvider : public Object
{
public:
    virtual float Time() const = 0;
    virtual float DeltaTime() const = 0;
    virtual float UnscaledTime() const = 0;
    virtual float UnscaledDeltaTime() const = 0;
    virtual float TimeScale() const = 0;
};

// The host's clock. Its unscaled values are free of the app's time scale, not of its own.
class TimeProvider final : public ITimeProvider
{
public:
    TimeProvider();

    float Time() const override { return static_cast<float>(m_time); }
    float DeltaTime() const override { return m_deltaTime; }
    float UnscaledTime() const override { return static_cast<float>(m_unscaledTime); }
    float UnscaledDeltaTime() const override { return m_unscaledDeltaTime; }
    float TimeScale() const override { return m_timeScale; }

    // These take effect with the next Update.
    void SetTimeScale(float scale) { m_timeScale = scale; }
    void Pause() { m_isPaused = true; }
    void Resume() { m_isPaused = false; }
    bool IsPaused() const { return m_isPaused; }

    // Advances at most once a frame, and not in the frame in which the clock was made.
    void Update();

    // Calls Update at the start of every frame for as long as the clock lives.
    Task<> RunAsync();

private:
    int64_t m_lastFrameCount;
    double m_time = 0;
    double m_unscaledTime = 0;
    float m_deltaTime = 0;
    float m_unscaledDeltaTime = 0;
    float m_timeScale = 1;
    bool m_isPaused = false;
};

// Stands still once its source is gone, so the stage may outlive its host's clock.
class ProxyTimeProvider final : public ITimeProvider
{
public:
    explicit ProxyTimeProvider(Ref<ITimeProvider> source)
        : m_sourceTimeProvider(std::move(source))
    {
    }

    Ref<ITimeProvider> const& SourceTimeProvider() const { return m_sourceTimeProvider; }
    void SetSourceTimeProvider(Ref<ITimeProvider> source) { m_sourceTimeProvider = std::move(source); }

    float Time() const override { return Read(&ITimeProvider::Time); }
    float DeltaTime() const override { return Read(&ITimeProvider::DeltaTime); }
    float UnscaledTime() const override { return Read(&ITimeProvider::UnscaledTime); }
    float UnscaledDeltaTime() const override { return Read(&ITimeProvider::UnscaledDeltaTime); }
    float TimeScale() const override { return Read(&ITimeProvider::TimeScale); }

private:
    float Read(float (ITimeProvider::*value)() const) const { return m_sourceTimeProvider ? (*m_sourceTimeProvider.*value)() : 0; }

    Ref<ITimeProvider> m_sourceTimeProvider;
};

// The clock of the frame loop.
class EngineTimeProvider final : public ITimeProvider
{
public:
    static Ref<EngineTimeProvider> Instance();

    float Time() const override;
    float DeltaTime() const override;
    float UnscaledTime() const override;
    float UnscaledDeltaTime() const override;
    float TimeScale() const override;
    void SetTimeScale(float);
};

}
