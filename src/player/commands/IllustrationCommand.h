#pragma once

#include "player/commands/Command.h"
#include "player/stage/Metadata.h"

namespace Plumvine::Episode
{

// Shows an illustration in place of the former one. It changes nothing when its own is not loaded.
class IllustrationCommand final : public Command, public IPreloadable
{
public:
    IllustrationCommand(Ref<Engine>, IllustrationKey);

    Task<> ExecuteAsync(CancellationToken, bool isSkip) override;
    Task<bool> LoadResourceAsync() override;

private:
    Ref<Engine> m_engine;
    IllustrationKey m_key;
};

}
