/*
 * Declares the player with its two kinds of state. The reactive properties, the line mark and the
 * character layout last as long as the player and are what the outside reads or the commands
 * share. Playback holds what a single run needs and is replaced by the next PlayAsync. A seek
 * passes between the two: ResetCommandPosition leaves a target in the current Playback, and the
 * running PlayAsync picks it up.
 */
#pragma once

#include "engine/tasks/TaskSource.h"
#include "player/IScriptPlayer.h"
#include "player/commands/CharacterLayout.h"
#include "player/commands/Command.h"
#include "player/commands/SetPositionCommand.h"

#include <memory>
#include <optional>

namespace Plumvine::Episode
{

class BackgroundCommand;

// Turns an episode into commands, loads what they need and runs them one after another.
class ScriptPlayer final : public IScriptPlayer
{
public:
    Task<> SetupAsync(Ref<Engine>) override;
    void Teardown() override;

    bool AutoPlay() const override { return m_autoPlay.Value(); }
    void SetAutoPlay(bool isOn) override { m_autoPlay.Set(isOn); }
    float AutoPlayWaitTime() const override { return m_autoPlayWaitTime; }
    void SetAutoPlayWaitTime(float seconds) override { m_autoPlayWaitTime = seconds; }
    ReadOnlyProperty<PlayProgress> Progress() const override { return m_progress; }
    ReadOnlyProperty<float> PreloadProgress() const override { return m_preloadProgress; }
    ReadOnlyProperty<Ref<Command>> CompleteCommand() const override { return m_completeCommand; }
    ReadOnlyProperty<Ref<Command>> CurrentCommand() const override { return m_currentCommand; }
    int Position() const override { return m_line->Position; }
    int64_t OrderID() const override { return m_line->OrderId; }
    int64_t ScriptID() const override { return m_line->ScriptId; }
    bool FullScreenMode() const override { return m_fullscreenMode.Value(); }
    void SetFullScreenMode(bool isOn) override { m_fullscreenMode.Set(isOn); }

    Task<> PlayAsync(IEpisodeScriptProvider, PlayOptions, CancellationToken) override;
    void Stop() override;
    void ResetCommandPosition(float rate) override;

private:
    // What belongs to one PlayAsync. Its indices mean nothing to the next one.
    struct Playback
    {
        CancellationTokenSource Source;
        // Set when PlayAsync leaves, however it does. The next PlayAsync awaits it before it uses
        // the stage.
        TaskSource<> Ended;
        CommandList Commands;
        // Commands before this index are only replayed. It equals the size of the list when the
        // start lies at the end.
        size_t FirstPlayed = 0;
        // Indices into Commands of the line marks, in ascending order. Empty until ReplayHeadAsync
        // fills it, and a seek before that is ignored.
        std::vector<size_t> LineStarts;
        // A second seek before the first is taken replaces it.
        std::optional<size_t> SeekTarget;
        Ref<BackgroundCommand> LastBackground;

        void RememberIfBackground(Ref<Command> const&);
        void RetireCommands() const;
    };

    void BuildCommands(Playback&, IEpisodeScriptProvider const&, PlayOptions const&);
    Task<> PreLoadAsync(std::shared_ptr<Playback>);
    Task<> ReplayHeadAsync(std::shared_ptr<Playback>);
    // Covers first up to but not including end. A first of 0 also clears the stage.
    Task<> ReplayAsync(std::shared_ptr<Playback>, size_t first, size_t end);
    void ClearStage();
    Task<> RunAsync(std::shared_ptr<Playback>, size_t index);
    Task<size_t> SeekAsync(std::shared_ptr<Playback>, size_t from);

    Ref<Engine> m_engine;
    // Null until the first PlayAsync, and kept after a run has ended.
    std::shared_ptr<Playback> m_playback;
    ReactiveProperty<bool> m_autoPlay;
    float m_autoPlayWaitTime = 1;
    ReactiveProperty<PlayProgress> m_progress;
    ReactiveProperty<Ref<Command>> m_completeCommand;
    ReactiveProperty<Ref<Command>> m_currentCommand;
    ReactiveProperty<float> m_preloadProgress;
    ReactiveProperty<bool> m_fullscreenMode;
    // Shared with the command builder, and read by the getters above for the current place in the
    // script.
    std::shared_ptr<LineMark> m_line = std::make_shared<LineMark>(LineMark{.ScriptId = noLine, .OrderId = noLine});
    // ClearStage resets the object in place. A new object would leave the builder's commands with
    // the old one.
    std::shared_ptr<CharacterLayout> m_characterLayout = std::make_shared<CharacterLayout>();
};

}
