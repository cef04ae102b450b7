/*
 * Passes the calls of a script player on to the one it owns and adds a flag that others can watch.
 * Auto play is the one state it keeps itself: SetAutoPlay writes it to both sides, and AutoPlay
 * reads the copy here. The engine registers this object, so callers reach the inner player only
 * through it.
 */
#pragma once

#include "player/IScriptPlayer.h"

namespace Plumvine::Episode
{

// The script player as hosts see it. It also publishes the auto-play flag, which the engine hands on to the printers' indicators.
class ProxyScriptPlayer final : public IScriptPlayer
{
public:
    // The inner player's own auto-play flag is not read here, so both sides must start out with
    // the same value.
    explicit ProxyScriptPlayer(Owned<IScriptPlayer> scriptPlayer)
        : m_scriptPlayer(std::move(scriptPlayer))
    {
    }

    ReadOnlyProperty<bool> AutoPlayProperty() const { return m_autoPlayProperty; }

    // The base class has defaults for these two that do nothing. Without the overrides the inner
    // player would never be set up or torn down.
    Task<> SetupAsync(Ref<Engine> engine) override { return m_scriptPlayer->SetupAsync(std::move(engine)); }
    void Teardown() override { m_scriptPlayer->Teardown(); }

    bool AutoPlay() const override { return m_autoPlayProperty.Value(); }

    void SetAutoPlay(bool isOn) override
    {
        // The inner player comes first, so whoever reacts to the property finds the player already
        // switched.
        m_scriptPlayer->SetAutoPlay(isOn);
        m_autoPlayProperty.Set(isOn);
    }

    float AutoPlayWaitTime() const override { return m_scriptPlayer->AutoPlayWaitTime(); }
    void SetAutoPlayWaitTime(float seconds) override { m_scriptPlayer->SetAutoPlayWaitTime(seconds); }
    ReadOnlyProperty<PlayProgress> Progress() const override { return m_scriptPlayer->Progress(); }
    ReadOnlyProperty<float> PreloadProgress() const override { return m_scriptPlayer->PreloadProgress(); }
    ReadOnlyProperty<Ref<Command>> CompleteCommand() const override { return m_scriptPlayer->CompleteCommand(); }
    ReadOnlyProperty<Ref<Command>> CurrentCommand() const override { return m_scriptPlayer->CurrentCommand(); }
    int Position() const override { return m_scriptPlayer->Position(); }
    int64_t OrderID() const override { return m_scriptPlayer->OrderID(); }
    int64_t ScriptID() const override { return m_scriptPlayer->ScriptID(); }
    bool FullScreenMode() const override { return m_scriptPlayer->FullScreenMode(); }
    void SetFullScreenMode(bool isOn) override { m_scriptPlayer->SetFullScreenMode(isOn); }
    void Stop() override { m_scriptPlayer->Stop(); }
    void ResetCommandPosition(float rate) override { m_scriptPlayer->ResetCommandPosition(rate); }

    // Returns the inner player's task itself, so its end, failure or cancellation reaches the
    // caller unchanged.
    Task<> PlayAsync(IEpisodeScriptProvider provider, PlayOptions options, CancellationToken token) override
    {
        return m_scriptPlayer->PlayAsync(std::move(provider), options, std::move(token));
    }

private:
    Owned<IScriptPlayer> m_scriptPlayer;
    ReactiveProperty<bool> m_autoPlayProperty;
};

}
