#pragma once

#include "core/SoundMgr.h"
#include "foundation/assets/ContentAssetMgr.h"
#include "foundation/settings/ServerConfiguration.h"
#include "player/Engine.h"
#include "player/IScriptPlayer.h"
#include "player/clocks/TimeProvider.h"
#include "player/stage/StageRegistries.h"

#include <memory>
#include <vector>

namespace Plumvine::Testing
{

// The lines get their position as order id, and 100 more as script id.
std::vector<std::optional<Episode::IEpisodeScript>> Numbered(std::vector<Episode::IEpisodeScript>);

// A host without a view: an engine that is set up over the app's own content, with a running clock.
class TestStage
{
public:
    explicit TestStage(Episode::StageRegistries const&);
    ~TestStage();

    template<class Service>
    Ref<Service> Get() const
    {
        return Engine->GetService<Service>();
    }

    // Returns when the preloading is over. The lines are numbered.
    Task<> Play(std::vector<Episode::IEpisodeScript> lines, Episode::PlayOptions = {}, CancellationToken = {});
    void Tap() const;

    // Steps frames until the player waits for the reader.
    void RunToWait() const;

    // Taps and runs to the next wait.
    void Advance() const;

    Owned<Episode::TimeProvider> const Clock = Make<Episode::TimeProvider>();
    Owned<AssetManagement::ContentAssetMgr> const Assets = Make<AssetManagement::ContentAssetMgr>();
    Owned<SoundMgr> const Sound = Make<SoundMgr>();
    ServerConfiguration Server;
    Ref<Episode::Engine> Engine;
    Ref<Episode::IScriptPlayer> Player;
};

}
