#pragma once

#include "models/episodes/RentedEpisodeModel.h"
#include "ui/controls/ToggleListView.h"

namespace Plumvine::Screens
{

using RentedEpisodeListViewParameter = ToggleListViewParameter<int64_t, Shared<RentedEpisodeModel>>;

class NovelCoverView;

UI_VIEW(RentedEpisodeListItemContentView, RentedEpisodeListViewParameter, "Screens/Ticket/RentedEpisodeListItemContentView");

class RentedEpisodeListItemContentView final : public ToggleListItemContentView<Shared<RentedEpisodeModel>>
{
public:
    Shared<RentedEpisodeModel> const& Item() const override { return m_item; }
    void SetItem(Shared<RentedEpisodeModel>) override;

private:
    Ref<NovelCoverView> m_cover;
    Ref<Text> m_titleText;
    Ref<Text> m_publishedTimeText;
    Ref<Text> m_expiryText;
    Shared<RentedEpisodeModel> m_item;

    TRELLIS_DESCRIBE(RentedEpisodeListItemContentView, m_cover, m_titleText, m_publishedTimeText, m_expiryText);
};

using RentedEpisodeListItemView = ToggleListItemView<int64_t, Shared<RentedEpisodeModel>, RentedEpisodeListItemContentView>;
using RentedEpisodeListView
    = ToggleListView<int64_t, Shared<RentedEpisodeModel>, RentedEpisodeListItemView, RentedEpisodeListItemContentView>;

}
