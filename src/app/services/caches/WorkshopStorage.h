#pragma once

#include "app/services/caches/PagedCache.h"
#include "models/workshop/WorkshopEpisodeModel.h"
#include "models/workshop/WorkshopNovelModel.h"

#include <map>

namespace Plumvine::Services
{

// The episodes of one novel, with the part numbers that none of them uses.
class WorkshopEpisodeStorage
{
public:
    using EpisodeList = PagedCache<WorkshopEpisodesModel, &WorkshopEpisodesModel::HasNext, &WorkshopEpisodesModel::TotalEpisodeCount>;

    WorkshopEpisodeStorage();

    EpisodeList& Items() const { return *m_items; }

    // Pages hand this very list out, so it is changed in place.
    std::shared_ptr<std::vector<int>> const& AvailableParts() const { return m_availableParts; }

    void Add(Shared<WorkshopEpisodeModel> const&);
    void Update(Shared<WorkshopEpisodeModel> const&, Network::ReadMark);
    void Remove(int64_t episodeId);

private:
    void Release(int64_t episodeId);

    Owned<EpisodeList> m_items;
    std::shared_ptr<std::vector<int>> m_availableParts = std::make_shared<std::vector<int>>();
};

class WorkshopStorage
{
public:
    WorkshopStorage();

    PagedCache<WorkshopNovelsModel>& Novels() const { return *m_novels; }
    WorkshopEpisodeStorage& Episodes(int64_t novelId) { return m_episodes[novelId]; }

    // Both give none when no novel's list holds it. The first wants a record that counts, the second takes one however old.
    Shared<WorkshopEpisodeModel> FindEpisode(int64_t episodeId) const;
    Shared<WorkshopEpisodeModel> FindKnownEpisode(int64_t episodeId) const;

private:
    Owned<PagedCache<WorkshopNovelsModel>> m_novels;
    std::map<int64_t, WorkshopEpisodeStorage> m_episodes;
};

}
