/*
 * Plays an episode as a list of commands. PlayAsync builds the list, waits for its resources,
 * replays the part before the start position without delays and then runs the rest one by one,
 * taking a pending seek between two commands. What belongs to a run sits in a shared Playback that
 * is handed to each coroutine, so a run that has been replaced still works on its own data.
 * Cancelling the Playback's Source ends the run, and the coroutines ask its token again after an
 * await or after telling the outside about progress. A new run begins its work only after the
 * former has announced its end.
 */
#include "player/ScriptPlayer.h"

#include "engine/base/Guards.h"
#include "engine/tasks/Combinators.h"
#include "player/CommandListBuilder.h"
#include "player/Engine.h"
#include "player/InputManager.h"
#include "player/commands/BackgroundCommand.h"
#include "player/commands/HideAllCommands.h"
#include "player/printers/TextPrinterManager.h"
#include "player/stage/BackgroundManager.h"
#include "player/stage/CharacterManager.h"
#include "player/stage/SoundManager.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace Plumvine::Episode
{

void ScriptPlayer::Playback::RememberIfBackground(Ref<Command> const& command)
{
    // As gives null for a command of another kind, and the earlier background then stays.
    // SeekAsync needs it to stop the music.
    if (auto const background = command.As<BackgroundCommand>())
        LastBackground = background;
}

void ScriptPlayer::Playback::RetireCommands() const
{
    for (auto const& command : Commands)
        command->Retire();
}

Task<> ScriptPlayer::SetupAsync(Ref<Engine> engine)
{
    m_engine = std::move(engine);
    return Task<>::Completed();
}

void ScriptPlayer::Teardown()
{
    m_autoPlay.Dispose();
    m_progress.Dispose();
    m_preloadProgress.Dispose();
    m_completeCommand.Dispose();
    m_currentCommand.Dispose();
    m_fullscreenMode.Dispose();

    // A command that is still winding down finds the stage gone. Retired, it ends quietly at the first thing that it misses.
    if (auto const playback = m_playback)
        playback->RetireCommands();
    Stop();
}

void ScriptPlayer::Stop()
{
    if (!m_playback)
        return;
    // m_playback outlives its run, so the position also goes back to 0 when the episode had
    // already ended.
    m_line->Position = 0;
    auto const source = m_playback->Source;
    source.Cancel();
}

Task<> ScriptPlayer::PlayAsync(IEpisodeScriptProvider provider, PlayOptions options, CancellationToken token)
{
    // This comes before the token check, so a call with a token that is already cancelled still
    // stops the running playback.
    Stop();
    token.ThrowIfCancelled();

    // The run ends with the caller's token, with this player's destruction or through Stop,
    // whichever comes first.
    auto const playback = std::make_shared<Playback>(Playback{.Source = CancellationTokenSource::Linked({token, DestroyToken()})});
    // Runs on each way out, exceptions included. Without it the next PlayAsync would wait for
    // Ended forever.
    Finally const announceEnd([playback] { playback->Ended.TrySetResult(); });

    // A cancelled fade takes one more frame to settle the stage, and must not do so under the new playback.
    if (auto const former = std::exchange(m_playback, playback))
    {
        former->Source.Cancel();
        co_await former->Ended.Get();
        former->RetireCommands();
    }
    // Another PlayAsync may have come during the wait above. It has then cancelled this run, which
    // must leave before it touches the stage.
    playback->Source.Token().ThrowIfCancelled();

    BuildCommands(*playback, provider, options);
    co_await PreLoadAsync(playback);
    co_await ReplayHeadAsync(playback);
    // The header doesn't advance the index, because a seek may move it either way. A seek is
    // noticed only once the running command has ended.
    for (auto index = playback->FirstPlayed; index < playback->Commands.size();)
    {
        co_await RunAsync(playback, index);
        index = playback->SeekTarget ? co_await SeekAsync(playback, index) : index + 1;
    }
    m_progress.Set({1, 1});
}

void ScriptPlayer::BuildCommands(Playback& playback, IEpisodeScriptProvider const& provider, PlayOptions const& options)
{
    CommandListBuilder const builder{m_engine, m_line, m_characterLayout, m_autoPlay, m_fullscreenMode, m_autoPlayWaitTime};
    // With 10 lines, a start of 12 becomes 10 and nothing is left to play, while -3 becomes 0. The
    // title goes by the unclamped value and needs exactly 0.
    auto const start = std::clamp(options.StartPosition, 0, provider.Count());
    auto const showsTitle = options.StartPosition == 0 && options.ShowTitle;

    playback.Commands = builder.BuildCommandList(provider, {.Start = 0, .End = start});
    // Taken between the two builds, while the list holds just the replayed head. The size is then
    // the index of the first command to play.
    playback.FirstPlayed = playback.Commands.size();
    auto played = builder.BuildCommandList(
        provider, {.Start = start, .End = provider.Count(), .VisibleTitle = showsTitle, .IsCompleted = options.IsCompleted});
    std::ranges::move(played, std::back_inserter(playback.Commands));
}

// The loads run side by side, since each waits for a worker most of the time. Their outcomes count in the order of the lines.
Task<> ScriptPlayer::PreLoadAsync(std::shared_ptr<Playback> playback)
{
    auto const token = playback->Source.Token();
    m_preloadProgress.Set(0);

    std::vector<std::pair<LineMark, Task<bool>>> loads;
    LineMark current;
    for (auto const& command : playback->Commands)
    {
        token.ThrowIfCancelled();
        // A load belongs to the line of the last marker before it, so that a missing part can be
        // reported with its line.
        if (auto const* const marker = dynamic_cast<SetPositionCommand const*>(command.Get()))
            current = marker->Line();
        if (auto* const preloadable = command->AsPreloadable())
            loads.emplace_back(current, preloadable->LoadResourceAsync());
    }

    auto loaded = 0;
    for (auto& [line, load] : loads)
    {
        token.ThrowIfCancelled();
        // A finished load is taken without suspending. For the others, WithCancellation ends the
        // wait as soon as the playback is cancelled.
        auto const isComplete = load.IsDone() ? load.Take() : co_await WithCancellation(std::move(load), token);
        if (!isComplete)
            line.ReportMissingPart();
        // Counts the loads before this one: four loads give 0, 0.25, 0.5 and 0.75. The 1 follows
        // after the loop, which also covers an episode with nothing to load.
        m_preloadProgress.Set(static_cast<float>(loaded++) / static_cast<float>(loads.size()));
    }
    token.ThrowIfCancelled();
    m_preloadProgress.Set(1);
}

Task<> ScriptPlayer::ReplayHeadAsync(std::shared_ptr<Playback> playback)
{
    auto const token = playback->Source.Token();
    token.ThrowIfCancelled();
    m_engine->GetService<ISoundManager>()->Stop();

    auto const& commands = playback->Commands;
    // Goes through the whole list, head included, so that a seek can reach lines before the start
    // position.
    for (size_t index = 0; index < commands.size(); ++index)
    {
        if (dynamic_cast<SetPositionCommand const*>(commands[index].Get()))
            playback->LineStarts.push_back(index);
    }
    // An episode without line marks reports 0 of 1, which keeps the total above zero.
    m_progress.Set({0, std::max(static_cast<int>(playback->LineStarts.size()), 1)});

    co_await ReplayAsync(playback, 0, playback->FirstPlayed);
    token.ThrowIfCancelled();
}

Task<> ScriptPlayer::ReplayAsync(std::shared_ptr<Playback> playback, size_t first, size_t end)
{
    if (first == 0)
        ClearStage();
    // The commands get a token that is cancelled from the start, so they have nothing to wait out.
    // It can't tell them of a real stop, so the loop asks Source itself. On a stop this returns
    // normally, and the callers find out at their next token check.
    auto const cancelled = CancellationToken::Cancelled();
    for (auto index = first; index < end && !playback->Source.IsCancelled(); ++index)
    {
        playback->RememberIfBackground(playback->Commands[index]);
        co_await SuppressCancellation(playback->Commands[index]->ExecuteAsync(cancelled, true));
    }
    if (!playback->Source.IsCancelled())
        m_engine->GetService<ITextPrinterManager>()->EndSkipping();
}

// The first lines expect an empty stage, and would leave on it whatever later lines or an earlier playback have put there.
void ScriptPlayer::ClearStage()
{
    auto const cancelled = CancellationToken::Cancelled();
    Run(HideAllTextPrintersCommand::HideAsync(*m_engine, cancelled));
    Run(HideAllIllustrationsCommand::HideAsync(*m_engine, cancelled));
    Run(HideAllCharactersCommand::HideAsync(*m_engine, cancelled));
    m_engine->GetService<IBackgroundManager>()->Rewind();
    m_engine->GetService<ICharacterManager>()->ResetTintColor();
    *m_characterLayout = {};
    for (auto const& printer : m_engine->GetService<ITextPrinterManager>()->All())
    {
        if (auto* const name = printer->GetFeature<INameTextPrinterFeature>())
            name->SetText("");
    }
}

Task<> ScriptPlayer::RunAsync(std::shared_ptr<Playback> playback, size_t index)
{
    auto const token = playback->Source.Token();
    token.ThrowIfCancelled();

    Ref<Command> const command = playback->Commands[index];
    {
        // A tap cancels only this linked source and so cuts the command short, while the playback
        // goes on. A cancelled playback reaches the command through the link.
        auto const untilTap = CancellationTokenSource::Linked({token});
        auto tap = m_engine->GetService<IInputManager>()->Continue.Connect(this, [untilTap] { untilTap.Cancel(); });
        Finally const stopListening([&tap] { tap.Disconnect(); });

        m_progress.Set({static_cast<int>(index) + 1, static_cast<int>(playback->Commands.size())});
        m_currentCommand.Set(command);
        // Whoever watches the two properties may stop the playback in response, and the command
        // must not start then.
        token.ThrowIfCancelled();
        playback->RememberIfBackground(command);
        co_await SuppressCancellation(command->ExecuteAsync(untilTap.Token(), false));
    }
    // A tap and a stop both look like a normal end after SuppressCancellation. The playback's own
    // token tells them apart, so a stopped command is not announced as complete.
    token.ThrowIfCancelled();
    m_completeCommand.Set(command);
    token.ThrowIfCancelled();
}

void ScriptPlayer::ResetCommandPosition(float rate)
{
    if (!m_playback || m_playback->LineStarts.empty())
        return;

    auto const lineCount = static_cast<float>(m_playback->LineStarts.size());
    auto const linesPassed = std::trunc(lineCount * rate);
    if (linesPassed >= 0 && linesPassed <= lineCount)
        m_playback->SeekTarget = m_playback->LineStarts[static_cast<size_t>(std::max(linesPassed - 1, 0.f))];
    else
        m_progress.Set({1, 1});
}

// Gives the index at which the playback goes on. The stage can't be wound back, so a seek backwards replays from the first line.
Task<size_t> ScriptPlayer::SeekAsync(std::shared_ptr<Playback> playback, size_t from)
{
    // Emptied on reading, or the loop in PlayAsync would seek again after the next command. The
    // caller has checked that there is a value.
    auto const target = *std::exchange(playback->SeekTarget, std::nullopt);
    // From 5 to 8 the replay covers 5 to 8. From 5 to 5 or to 2 it starts at 0, which makes
    // ReplayAsync clear the stage.
    auto const first = from < target ? from : 0;
    if (first == 0)
    {
        if (auto const background = std::exchange(playback->LastBackground, nullptr))
            background->StopBGM();
    }
    for (auto const& command : playback->Commands)
    {
        if (auto* const switchable = dynamic_cast<ISetActiveCommand*>(command.Get()))
            switchable->SetActiveCommand(false);
    }

    // The end is exclusive, so the target's line mark is replayed too, and PlayAsync then runs it
    // once more as a normal command.
    co_await ReplayAsync(playback, first, target + 1);
    co_return target;
}

}
