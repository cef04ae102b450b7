#include "screens/wallet/rented/RentedEpisodeListView.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/common/ContentUtility.h"
#include "screens/common/covers/NovelCoverView.h"

namespace Plumvine::Screens
{

using RentedEpisodeListAdapter = SimpleListAdapter<Shared<RentedEpisodeModel>, RentedEpisodeListItemView>;

TRELLIS_COMPONENT(RentedEpisodeListItemContentView);
TRELLIS_COMPONENT(RentedEpisodeListItemView);
TRELLIS_COMPONENT(RentedEpisodeListAdapter);
TRELLIS_COMPONENT(RentedEpisodeListView);

void RentedEpisodeListItemContentView::SetItem(Shared<RentedEpisodeModel> item)
{
    m_item = std::move(item);
    Run(m_cover->SetTextureAsync(m_item->Cover.TemplateId, m_item->Cover.Url, m_item->isAdultContent));
    m_titleText->SetText(m_item->Title);
    m_publishedTimeText->SetText(GetString("NOVEL_TEXT_EPISODE_OPEN_MOMENT", m_item->PublishedAt.ToLocalTime()));
    auto const [key, value] = ContentUtility::GetRemainingRentalPeriodLocalKey(m_item->ExpiredAt - DateTimeOffset::UtcNow());
    m_expiryText->SetText(GetString(key, value));
}

}
