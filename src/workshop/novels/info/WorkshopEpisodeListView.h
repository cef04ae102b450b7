#pragma once

#include "models/workshop/WorkshopEpisodeModel.h"
#include "ui/controls/lists/SimpleListView.h"
#include "workshop/novels/common/WorkshopListItemView.h"

namespace Plumvine::Workshop
{

template<>
void WorkshopListItemView<WorkshopEpisodeModel>::UpdateUI();

using WorkshopEpisodeListItemView = WorkshopListItemView<WorkshopEpisodeModel>;
using WorkshopEpisodeListAdapter = SimpleListAdapter<Shared<WorkshopEpisodeModel>, WorkshopEpisodeListItemView>;
using WorkshopEpisodeListViewParameter = WorkshopListViewParameter<WorkshopEpisodeModel>;
using WorkshopEpisodeListItemViewParameter = WorkshopEpisodeListViewParameter;

class WorkshopEpisodeListView final : public SimpleListView<Shared<WorkshopEpisodeModel>, WorkshopEpisodeListItemView>
{
public:
    void OnSetup(UIParameter const&) override;

    // A completed novel takes no new episode.
    void UpdateListHeader(int count, bool isCompleted);

private:
    void SetListHeader(Callback<> onCreate, Callback<> onProOption);

    TRELLIS_DESCRIBE_DERIVED(WorkshopEpisodeListView, SimpleListViewBase);
};

}
