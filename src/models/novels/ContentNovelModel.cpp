#include "models/novels/ContentNovelModel.h"

namespace Plumvine
{

ContentStateType ContentNovelModel::Status() const
{
    auto const now = DateTimeOffset::UtcNow();
    if (now - PublishedAt < TimeSpan::FromDays(7) && LastReadEpisode.ReadAt < PublishedAt)
        return ContentStateType::NEW;
    if (now - UpdatedAt < TimeSpan::FromDays(3) && LastReadEpisode.Part < Statistic.LastEpisodePart)
        return ContentStateType::UPDATED;
    return ContentStateType::NONE;
}

}
