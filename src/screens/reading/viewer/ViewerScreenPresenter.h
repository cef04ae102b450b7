#pragma once

#include "core/Shared.h"
#include "engine/tasks/Task.h"
#include "models/episodes/ContentEpisodeModel.h"
#include "models/novels/ContentNovelModel.h"
#include "player/script/SimpleEpisodeScriptProvider.h"
#include "player/stage/StageRegistries.h"

namespace Plumvine
{
class AppTableMgr;

namespace Services
{
class CharacterService;
class ContentService;
class DyeingService;
}
}

namespace Plumvine::Screens
{

// Fetches an episode and makes of it what EpisodePlayerView plays.
class ViewerScreenPresenter final : public Object
{
public:
    struct Start
    {
        bool PlayFromBeginning = false;
        int64_t RecordScriptId = 0;
        int64_t RecordOrderId = 0;
    };

    ViewerScreenPresenter(Ref<AppTableMgr>, Ref<Services::ContentService>, Ref<Services::DyeingService>, Ref<Services::CharacterService>,
        Shared<ContentNovelModel>, Shared<ContentEpisodeModel>, Start);

    // False when the lines or the characters could not be had.
    Task<bool> FetchEpisodeScripts(CancellationToken);
    // 0 unless a line has both ids.
    static int FindStartPosition(int64_t scriptId, int64_t orderId, Plumvine::Episode::IEpisodeScriptProvider const&);
    // Stores the reading position. False when no line was reached, or the request has failed.
    Task<bool> CreateEpisodeRecord(int64_t scriptId, int64_t orderId);

    Shared<ContentNovelModel> const& Novel() const { return m_novel; }
    Shared<ContentEpisodeModel> const& Episode() const { return m_episode; }
    Plumvine::Episode::StageRegistries const& Registries() const { return m_registries; }
    Plumvine::Episode::IEpisodeScriptProvider const& EpisodeScriptProvider() const { return m_provider; }
    int EpisodeStartPosition() const { return m_startPosition; }

private:
    Ref<AppTableMgr> m_tables;
    Ref<Services::ContentService> m_contentService;
    Ref<Services::DyeingService> m_dyeingService;
    Ref<Services::CharacterService> m_characterService;
    Shared<ContentNovelModel> m_novel;
    Shared<ContentEpisodeModel> m_episode;
    Start m_start;

    Plumvine::Episode::StageRegistries m_registries;
    Plumvine::Episode::IEpisodeScriptProvider m_provider;
    int m_startPosition = 0;
};

}
