#pragma once

#include "api/Repositories.h"
#include "app/services/caches/PerAccount.h"
#include "engine/drawing/Texture.h"
#include "foundation/enums/ErrorCode.h"
#include "models/workshop/WorkshopNovelModel.h"
#include "models/workshop/WorkshopScripts.h"

namespace Plumvine::Services
{

class WorkshopStorage;

// The author's own novels and episodes, kept in memory and in step with every change made here. After a minute they are read again, since
// the author may go on with them on another device. Script lines are not cached.
class WorkshopService final : public Object
{
public:
    WorkshopService(Ref<Network::IWorkshopNovelRepository>, Ref<Network::IWorkshopEpisodeRepository>,
        Ref<Network::IWorkshopEpisodeScriptRepository>, Ref<AccountService>);

    // Drops all that is cached and fetches the first page.
    Task<Result<Unit>> FetchNovels(int count);

    // The newest novel comes first.
    Task<Result<WorkshopNovelsModel>> GetNovels(int64_t cursorIndex, int count);
    Task<Result<Shared<WorkshopNovelModel>>> GetNovel(int64_t novelId, bool refetch);
    // However old. For lists on view, which show every change made here while they are read again.
    List<Shared<WorkshopNovelModel>> KnownNovels() const;

    // IWorkshopNovelRepository tells how the cover is chosen.
    Task<Result<Shared<WorkshopNovelModel>, ErrorCode>> CreateNovel(std::string title, Category, std::string synopsis,
        List<std::string> tags, int64_t templateCoverId, bool isAdultContent, std::shared_ptr<Texture>);
    Task<Result<Shared<WorkshopNovelModel>, ErrorCode>> UpdateNovel(int64_t novelId, std::string title, Category, std::string synopsis,
        List<std::string> tags, bool useTemplate, int64_t coverId, bool isAdultContent, std::shared_ptr<Texture>);
    Task<Result<Shared<WorkshopNovelModel>>> PublishNovel(int64_t novelId, bool isPublished);
    Task<Result<Shared<WorkshopNovelModel>>> CompleteNovel(int64_t novelId, bool isCompleted);
    Task<Result<Unit>> DeleteNovel(int64_t novelId);

    // The highest part comes first. A page that needed no request gives the number of cached episodes as its total.
    Task<Result<WorkshopEpisodesModel>> GetEpisodes(int64_t novelId, int64_t cursorIndex, int count);
    Task<Result<Shared<WorkshopEpisodeModel>>> GetEpisode(int64_t episodeId, bool refetch);
    List<Shared<WorkshopEpisodeModel>> KnownEpisodes(int64_t novelId) const;
    // For whoever decides by their numbers, which another device may have taken a moment ago.
    void ExpireEpisodes(int64_t novelId);
    Task<Result<CreatedEpisode>> CreateEpisode(int64_t novelId, int part, int titleTransitionId, List<ManagedEpisodeScriptModel> scripts);
    Task<Result<Shared<WorkshopEpisodeModel>, ErrorCode>> UpdateEpisodeTitle(int64_t episodeId, int titleTransitionId, std::string title);

    // The novel is read again after each of these; until that succeeds, its former record stands.
    Task<Result<Shared<WorkshopEpisodeModel>, ErrorCode>> ReleaseEpisode(int64_t episodeId, bool isOpen);
    Task<Result<Shared<WorkshopEpisodeModel>, ErrorCode>> ChangeEpisodePart(int64_t episodeId, int part);
    Task<Result<Unit>> DeleteEpisode(int64_t novelId, int64_t episodeId);

    Task<Result<WorkshopScripts>> GetScripts(int64_t episodeId);

    // Takes the lines that have changed, and answers with all lines.
    Task<Result<List<ManagedEpisodeScriptModel>>> SaveScripts(
        int64_t episodeId, int64_t cursor, List<ManagedEpisodeScriptModel> updatedScripts);

private:
    template<class TError>
    Task<Result<Shared<WorkshopNovelModel>, TError>> StoreNovel(Task<Result<Shared<WorkshopNovelModel>, TError>> request);
    Task<Result<Shared<WorkshopEpisodeModel>, ErrorCode>> StoreEpisode(Task<Result<Shared<WorkshopEpisodeModel>, ErrorCode>> request);
    Task<Result<Shared<WorkshopEpisodeModel>, ErrorCode>> StoreEpisodeAndRefreshNovel(
        Task<Result<Shared<WorkshopEpisodeModel>, ErrorCode>> request);
    Task<Result<Shared<WorkshopEpisodeModel>>> FetchEpisode(int64_t episodeId);
    Task<Result<Shared<WorkshopNovelModel>>> RefreshNovel(int64_t novelId);

    Ref<Network::IWorkshopNovelRepository> m_workshopNovelRepository;
    Ref<Network::IWorkshopEpisodeRepository> m_workshopEpisodeRepository;
    Ref<Network::IWorkshopEpisodeScriptRepository> m_workshopEpisodeScriptRepository;
    PerAccount<WorkshopStorage> m_cacheStorage;
};

}
