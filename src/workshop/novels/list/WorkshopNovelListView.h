#pragma once

#include "models/workshop/WorkshopNovelModel.h"
#include "ui/controls/lists/SimpleListView.h"
#include "workshop/novels/common/WorkshopListItemView.h"

namespace Plumvine::Workshop
{

template<>
void WorkshopListItemView<WorkshopNovelModel>::UpdateUI();

using WorkshopNovelListItemView = WorkshopListItemView<WorkshopNovelModel>;
using WorkshopNovelListAdapter = SimpleListAdapter<Shared<WorkshopNovelModel>, WorkshopNovelListItemView>;
using WorkshopNovelListViewParameter = WorkshopListViewParameter<WorkshopNovelModel>;
using WorkshopNovelListItemViewParameter = WorkshopNovelListViewParameter;

class WorkshopNovelListView final : public SimpleListView<Shared<WorkshopNovelModel>, WorkshopNovelListItemView>
{
public:
    static constexpr int HIDE_GUIDE_COUNT = 5;

    void OnSetup(UIParameter const&) override;

    // Shows the guide while there are few novels.
    void UpdateListHeader();

private:
    void SetListHeader(Callback<> onCreate, Callback<> onProOption);

    TRELLIS_DESCRIBE_DERIVED(WorkshopNovelListView, SimpleListViewBase);
};

}
