/*
 * Swaps the picture on the stage: the former one is hidden, the new one becomes current and is
 * then shown, each step after the last has ended. Loading goes by the same key that ExecuteAsync
 * later looks up.
 */
#include "player/commands/IllustrationCommand.h"

#include "engine/base/Log.h"
#include "engine/http/HttpResponse.h"
#include "player/Engine.h"
#include "player/stage/IllustrationManager.h"

namespace Plumvine::Episode
{

IllustrationCommand::IllustrationCommand(Ref<Engine> engine, IllustrationKey key)
    : m_engine(std::move(engine))
    , m_key(key)
{
}

Task<> IllustrationCommand::ExecuteAsync(CancellationToken token, bool)
{
    auto const illustrations = m_engine->GetService<IIllustrationManager>();
    auto const next = illustrations->Get(m_key);
    if (!next)
        co_return;

    // A picture that is already current is not hidden first, so it doesn't blink. If hiding the
    // former one throws, that one also stays current.
    if (auto const former = illustrations->Current(); former && former != next)
        co_await former->ChangeVisibilityAsync(false, token);
    illustrations->SetCurrent(next);
    co_await next->ChangeVisibilityAsync(true, token);
}

// An author's picture may be deleted or out of reach, and the episode is still worth reading without it.
Task<bool> IllustrationCommand::LoadResourceAsync()
{
    // Only a failed request is turned into false. Other exceptions pass through and end the
    // playback.
    try
    {
        co_return IsComplete(co_await m_engine->GetService<IIllustrationManager>()->LoadAsync(m_key));
    }
    catch (HttpError const& error)
    {
        Log::Error("Illustration {} can't be fetched: {}", m_key.Id, error.what());
        co_return false;
    }
}

}
