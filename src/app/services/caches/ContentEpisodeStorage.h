#pragma once

#include "app/services/caches/GetOrMake.h"
#include "app/services/caches/PagedCache.h"
#include "models/episodes/ContentEpisodeModel.h"

#include <array>
#include <map>

namespace Plumvine::Services
{

// The episodes that readers see. Each order of a novel is a list of its own, since the two begin at opposite ends.
class ContentEpisodeStorage
{
public:
    using EpisodeList = PagedCache<ContentEpisodesModel, &ContentEpisodesModel::HasNextPage>;

    EpisodeList& Episodes(int64_t novelId, EpisodeSortingOrder order) { return GetOrMake(m_lists, {novelId, order}); }

    void Expire(int64_t novelId)
    {
        for (auto const order : orders)
            Episodes(novelId, order).Expire();
    }

    void Update(int64_t novelId, Shared<ContentEpisodeModel> const& episode, Network::ReadMark mark)
    {
        for (auto const order : orders)
            Episodes(novelId, order).PutIfKnown(episode, mark);
    }

private:
    static constexpr std::array orders{EpisodeSortingOrder::ByOldestEpisodeNumber, EpisodeSortingOrder::ByNewestEpisodeNumber};

    std::map<std::pair<int64_t, EpisodeSortingOrder>, Owned<EpisodeList>> m_lists;
};

}
