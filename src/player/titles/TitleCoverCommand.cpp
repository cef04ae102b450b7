/*
 * Runs a title cover as one command: it stops the tweens under the engine, shows the chosen cover
 * and hides the others, plays it and hides it again.
 */
#include "player/titles/TitleCoverCommand.h"

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Combinators.h"
#include "engine/tasks/Frame.h"
#include "player/Engine.h"
#include "player/titles/ITitleCover.h"
#include "player/tweens/TweenHost.h"

namespace Plumvine::Episode
{

namespace
{

constexpr double shortestShowing = 0.1;

}

TitleCoverCommand::TitleCoverCommand(Ref<Engine> engine, std::string novelTitle, std::string episodeTitle, int64_t titleId)
    : m_engine(std::move(engine))
    , m_novelTitle(std::move(novelTitle))
    , m_episodeTitle(std::move(episodeTitle))
    , m_id(titleId)
{
}

Task<> TitleCoverCommand::ExecuteAsync(CancellationToken token, bool isSkip)
{
    if (isSkip)
        co_return;
    for (auto const& host : m_engine->Node().FindAllDown<TweenHost>())
        host->StopTweens();

    auto const covers = m_engine->GetService<ITitleCoverManager>();
    auto const cover = covers->Get(m_id);
    if (!cover)
        co_return;
    // Walks a copy, since the list may change while the loop is suspended.
    for (auto const& each : std::vector(covers->All()))
        co_await each->ChangeVisibilityAsync(each == cover, token);

    auto play = cover->PlayAsync(m_novelTitle, m_episodeTitle, m_engine->DefaultClock(), token);
    // Both are started before either is awaited, so a play that ends early still shows for 0.1
    // seconds in all.
    auto shortest = Delay(shortestShowing, token);
    if (!co_await SuppressCancellation(std::move(play)))
        co_await SuppressCancellation(std::move(shortest));
    // Cancellation is swallowed above so that this hiding still happens. The cover may have gone
    // during the play, hence the second test.
    if (cover)
        co_await cover->ChangeVisibilityAsync(false, token);
}

Task<bool> TitleCoverCommand::LoadResourceAsync()
{
    return m_engine->GetService<ITitleCoverManager>()->PreloadAsync(m_id);
}

}
