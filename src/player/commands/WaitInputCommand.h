#pragma once

#include "engine/reactive/ReactiveProperty.h"
#include "player/commands/Command.h"

namespace Plumvine::Episode
{

class ITimeProvider;

// Holds the stage until the reader taps or, in auto play, until the wait time has passed. It always ends normally.
class WaitInputCommand final : public Command
{
public:
    WaitInputCommand(Ref<ITimeProvider>, ReadOnlyProperty<bool> autoPlayProperty, float autoPlayWaitTime);

    Task<> ExecuteAsync(CancellationToken, bool isSkip) override;

private:
    Ref<ITimeProvider> m_timeProvider;
    ReadOnlyProperty<bool> m_autoPlayProperty;
    float m_autoPlayWaitTime;
};

}
