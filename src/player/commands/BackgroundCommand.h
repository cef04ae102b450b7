#pragma once

#include "player/commands/Command.h"
#include "player/script/EpisodeScript.h"

namespace Plumvine::Episode
{

class IBackground;

// Opens a scene: changes background, music and effect, and clears the stage. It does nothing when its background is not loaded.
class BackgroundCommand final : public Command, public IPreloadable
{
public:
    BackgroundCommand(Ref<Engine>, BackgroundEpisodeScript);

    Task<> ExecuteAsync(CancellationToken, bool isSkip) override;
    Task<bool> LoadResourceAsync() override;

    void StopBGM();

private:
    Task<> StartEffectAndMusicAsync(Ref<IBackground>, CancellationToken);
    Task<> ClearStageAsync(CancellationToken);
    Task<> UncoverAsync(CancellationToken);

    Ref<Engine> m_engine;
    BackgroundEpisodeScript m_line;
};

}
