/*
 * Fills the cover, the state icon and the texts of an episode from its model. SetEpisode writes
 * all of them at each call, so the same summary can be used for one episode after another.
 */
#include "screens/reading/novel/EpisodeSummary.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/common/ContentUtility.h"
#include "screens/common/covers/NovelCoverAdultIcon.h"
#include "screens/common/covers/NovelCoverView.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(EpisodeSummary);

void EpisodeSummary::SetEpisode(ContentEpisodeModel const& episode)
{
    constexpr double daysOfUpMark = 2;
    auto const& cover = episode.Cover;
    // Started without waiting, so the texts below do not depend on the cover's arrival.
    Run(m_cover->SetTextureAsync(cover.TemplateId, cover.Url, cover.IsAdultContent));
    NovelCoverAdultIcon::AddAdultIcon(m_cover->Node(), cover.IsAdultContent);

    auto const publishedAt = episode.Publish.PublishedAt;
    // Only an unread episode can be fresh. Published 47 hours ago, it counts as 1.96 days and is
    // marked; at 48 hours the mark is gone.
    auto const isFresh = !episode.Record.IsValid() && (DateTimeOffset::UtcNow() - publishedAt).TotalDays() < daysOfUpMark;
    m_stateIcon.Set(isFresh ? ContentStateType::UPDATED : ContentStateType::NONE);
    m_episodeTitleText->SetText(episode.GetTitle());
    m_publishedTimeText->SetText(UIService::GetString("NOVEL_TEXT_EPISODE_OPEN_MOMENT", publishedAt.ToLocalTime()));
    m_downloadBytesText->SetText(ContentUtility::ByteSizeToKilobyteString(episode.DownloadByteSize));
}

void EpisodeSummary::StateIconWidget::Set(ContentStateType type) const
{
    // Both icons are set each time, so NONE clears the mark of a former episode.
    m_newIcon->SetActive(type == ContentStateType::NEW);
    m_upIcon->SetActive(type == ContentStateType::UPDATED);
}

}
