/*
 * Changes the scene in a fixed order: effect and music start first, then the former background
 * goes, behind a cover if there is a fade, and after that the stage is cleared and the new
 * background appears. Covering and hiding are awaited in place because the later steps build on
 * them; the rest overlaps in one StepGroup that ExecuteAsync awaits at its end. The line holds
 * only ids, so a run finds what LoadResourceAsync had the managers load.
 */
#include "player/commands/BackgroundCommand.h"

#include "player/Engine.h"
#include "player/StepGroup.h"
#include "player/commands/HideAllCommands.h"
#include "player/stage/BGEffect.h"
#include "player/stage/BGM.h"
#include "player/stage/BackgroundManager.h"
#include "player/stage/CharacterManager.h"
#include "player/stage/SoundManager.h"

namespace Plumvine::Episode
{

namespace
{

constexpr float fadeTime = 0.9f;
constexpr float holdTime = 0.2f;

}

BackgroundCommand::BackgroundCommand(Ref<Engine> engine, BackgroundEpisodeScript line)
    : m_engine(std::move(engine))
    , m_line(line)
{
}

Task<> BackgroundCommand::ExecuteAsync(CancellationToken token, bool isSkip)
{
    auto const backgrounds = m_engine->GetService<IBackgroundManager>();
    auto const former = backgrounds->Current();
    auto const next = backgrounds->Get(m_line.Id);
    if (!next)
        co_return;

    // Naming the background that is already there still starts effect and music and clears the
    // stage, but hides and fades nothing.
    auto const changes = next != former;
    auto const fades = changes && m_line.Transition && !isSkip;
    StepGroup steps;
    steps.Add(StartEffectAndMusicAsync(next, token));
    if (changes)
    {
        // Set before the fade is awaited, so whoever asks for the current background meanwhile
        // gets the new one.
        backgrounds->SetCurrent(next);
        if (fades)
            co_await backgrounds->TransitionLayer()->SetAlpha(0, 1, fadeTime, m_engine->DefaultClock(), token);
        co_await former->ChangeVisibilityAsync(false, token);
    }

    // Comes after the cover has closed. Started earlier, the characters and printers would be seen
    // leaving the old scene.
    steps.Add(ClearStageAsync(token));
    if (changes)
    {
        // The tint colours come with the background, and CharacterCommand takes them from the
        // manager when it lights or dims someone.
        m_engine->GetService<ICharacterManager>()->SetTintColor(next->Metadata().ColorToActive, next->Metadata().ColorToDeactive);
        steps.Add(next->ChangeVisibilityAsync(true, token));
        if (fades)
            steps.Add(UncoverAsync(token));
    }
    co_await steps.WhenDone();
}

Task<> BackgroundCommand::StartEffectAndMusicAsync(Ref<IBackground> background, CancellationToken token)
{
    StepGroup steps;
    // A background without the effect feature drops the line's effect, and the music starts all
    // the same.
    if (auto* const feature = background->GetFeature<IBackgroundEffectFeature>())
        steps.Add(feature->SetEffectAsync(m_engine->GetService<IBGEffectManager>()->Get(m_line.EffectId), std::move(token)));
    if (auto const music = m_engine->GetService<IBGMManager>()->Get(m_line.BgmId))
        steps.Add(music->PlayBGM(*m_engine->GetService<ISoundManager>()));
    return steps.WhenDone();
}

Task<> BackgroundCommand::ClearStageAsync(CancellationToken token)
{
    StepGroup steps;
    steps.Add(HideAllTextPrintersCommand::HideAsync(*m_engine, token));
    steps.Add(HideAllIllustrationsCommand::HideAsync(*m_engine, token));
    if (!m_line.KeepCharacter)
        steps.Add(HideAllCharactersCommand::HideAsync(*m_engine, token));
    return steps.WhenDone();
}

Task<> BackgroundCommand::UncoverAsync(CancellationToken token)
{
    auto const layer = m_engine->GetService<IBackgroundManager>()->TransitionLayer();
    auto const clock = m_engine->DefaultClock();
    // From 1 to 1 nothing moves: this only keeps the cover closed while the new background
    // appears. The three alpha steps of a transition take 0.9 + 0.2 + 0.9 = 2 seconds of the
    // default clock.
    co_await layer->SetAlpha(1, 1, holdTime, clock, token);
    co_await layer->SetAlpha(1, 0, fadeTime, clock, token);
}

Task<bool> BackgroundCommand::LoadResourceAsync()
{
    auto const background = co_await m_engine->GetService<IBackgroundManager>()->LoadAsync(m_line.Id);
    auto const music = co_await m_engine->GetService<IBGMManager>()->LoadAsync(m_line.BgmId);
    auto const effect = co_await m_engine->GetService<IBGEffectManager>()->LoadAsync(m_line.EffectId);
    // Judged only after all three have been loaded, so a missing background doesn't keep the music
    // or the effect from loading.
    co_return IsComplete(background) && IsComplete(music) && IsComplete(effect);
}

void BackgroundCommand::StopBGM()
{
    if (auto const music = m_engine->GetService<IBGMManager>()->Get(m_line.BgmId))
        music->StopBGM(*m_engine->GetService<ISoundManager>());
}

}
