#pragma once

#include "core/StateProperty.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/kit/Loadable.h"
#include "workshop/novels/common/WorkshopNovelPresenter.h"

namespace Plumvine::Workshop
{

struct WorkshopNovelListScreenState
{
    struct Initialized
    {
        List<Shared<WorkshopNovelModel>> Items;
        bool IsFetchingMore = false;
    };

    Loadable<Initialized> Content;
};

class WorkshopNovelListScreenPresenter final : public WorkshopNovelPresenter
{
public:
    WorkshopNovelListScreenPresenter(Ref<UIService>, Ref<Services::WorkshopService>);

    ReadOnlyProperty<WorkshopNovelListScreenState> const& State() const { return m_state; }

    // The first page, or else the list again as far as it was read.
    void Fetch();
    void FetchMore(Callback<> onCompleted) { m_pager->FetchMore(std::move(onCompleted)); }
    // After a change, which a load that is under way may have missed.
    void Refetch() { Run(RefetchAsync()); }

    Task<> OnCreate();
    void OnClickItemOption(Novel const&);

private:
    using Pager = DataPager<WorkshopNovelsModel>;

    void OnRetired() override { m_state.Dispose(); }
    void OnPagerChanged(PagedState<Novel> const&);
    Task<> RefetchAsync();

    StateProperty<WorkshopNovelListScreenState> m_state;
    Owned<Pager> m_pager;
};

}
