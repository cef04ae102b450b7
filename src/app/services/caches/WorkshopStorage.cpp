#include "app/services/caches/WorkshopStorage.h"

namespace Plumvine::Services
{

namespace
{

bool IsNewer(Shared<WorkshopNovelModel> const& first, Shared<WorkshopNovelModel> const& second)
{
    return first->Id > second->Id;
}

bool IsLaterPart(Shared<WorkshopEpisodeModel> const& first, Shared<WorkshopEpisodeModel> const& second)
{
    return first->PartNumber > second->PartNumber;
}

}

WorkshopEpisodeStorage::WorkshopEpisodeStorage()
    : m_items(Make<EpisodeList>(IsLaterPart))
{
}

void WorkshopEpisodeStorage::Add(Shared<WorkshopEpisodeModel> const& episode)
{
    m_items->Add(episode);
    std::erase(*m_availableParts, episode->PartNumber);
}

void WorkshopEpisodeStorage::Update(Shared<WorkshopEpisodeModel> const& episode, Network::ReadMark mark)
{
    Release(episode->Id);
    m_items->Put(episode, mark);
    std::erase(*m_availableParts, episode->PartNumber);
}

void WorkshopEpisodeStorage::Remove(int64_t episodeId)
{
    Release(episodeId);
    m_items->Remove(episodeId);
}

void WorkshopEpisodeStorage::Release(int64_t episodeId)
{
    // A page that arrived after the change has the part among the free ones already.
    auto const episode = m_items->FindKnown(episodeId);
    if (episode && std::ranges::count(*m_availableParts, episode->PartNumber) == 0)
        m_availableParts->push_back(episode->PartNumber);
}

WorkshopStorage::WorkshopStorage()
    : m_novels(Make<PagedCache<WorkshopNovelsModel>>(IsNewer))
{
}

Shared<WorkshopEpisodeModel> WorkshopStorage::FindEpisode(int64_t episodeId) const
{
    for (auto const& [novelId, episodes] : m_episodes)
    {
        if (auto episode = episodes.Items().Find(episodeId))
            return episode;
    }
    return nullptr;
}

Shared<WorkshopEpisodeModel> WorkshopStorage::FindKnownEpisode(int64_t episodeId) const
{
    for (auto const& [novelId, episodes] : m_episodes)
    {
        if (auto episode = episodes.Items().FindKnown(episodeId))
            return episode;
    }
    return nullptr;
}

}
