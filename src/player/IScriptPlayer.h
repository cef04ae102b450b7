#pragma once

#include "engine/reactive/ReactiveProperty.h"
#include "player/IEngineService.h"
#include "player/script/SimpleEpisodeScriptProvider.h"

#include <limits>

namespace Plumvine::Episode
{

class Command;

struct PlayOptions
{
    int StartPosition = 0; // The lines before it are replayed at once.
    bool ShowTitle = false; // Only when playing from the first line.
    bool IsCompleted = false; // Ends with the end-of-episode scene.
};

struct PlayProgress
{
    int Current = 0;
    int Total = 1;

    bool operator==(PlayProgress const&) const = default;
};

class IScriptPlayer : public Object, public IEngineService
{
public:
    // The order id and the script id before the first line. It is no reading position.
    static constexpr int64_t noLine = std::numeric_limits<int64_t>::min();

    virtual bool AutoPlay() const = 0;
    virtual void SetAutoPlay(bool) = 0;

    // Seconds that a line stays in auto play. A change holds from the next PlayAsync on.
    virtual float AutoPlayWaitTime() const = 0;
    virtual void SetAutoPlayWaitTime(float) = 0;

    // The number of the running command out of all. Replays change none of these four.
    virtual ReadOnlyProperty<PlayProgress> Progress() const = 0;
    virtual ReadOnlyProperty<float> PreloadProgress() const = 0;
    virtual ReadOnlyProperty<Ref<Command>> CompleteCommand() const = 0;
    virtual ReadOnlyProperty<Ref<Command>> CurrentCommand() const = 0;

    // Of the line reached last.
    virtual int Position() const = 0;
    virtual int64_t OrderID() const = 0;
    virtual int64_t ScriptID() const = 0;

    virtual bool FullScreenMode() const = 0;
    virtual void SetFullScreenMode(bool) = 0;

    // Ends with the last command. The token, Stop, another PlayAsync and the engine's teardown end it cancelled.
    virtual Task<> PlayAsync(IEpisodeScriptProvider, PlayOptions, CancellationToken) = 0;
    virtual void Stop() = 0;

    // Asks for a seek to a share of the lines, from 0 to 1. It happens when the running command ends, so raise Continue after it.
    virtual void ResetCommandPosition(float rate) = 0;
};

}
