#pragma once

#include "models/wallet/CoinHistoryModel.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/kit/Loadable.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Services
{
class CoinHistoryService;
class CoinService;
}

namespace Plumvine::Screens
{

struct CoinHistoryState
{
    struct Initialized
    {
        int64_t CoinCount = 0;
        List<Shared<CoinHistoryModel>> CoinHistories;
        CoinHistoryCategory Category = CoinHistoryCategory::None;
    };

    Loadable<Initialized> Content; // Loading while the first page of a category is awaited.
};

class CoinHistoryScreenPresenter final : public Presenter<CoinHistoryState>
{
public:
    CoinHistoryScreenPresenter(Ref<Services::CoinService>, Ref<Services::CoinHistoryService>);

    // The balance and the first page, in place of whatever is under way. After a failure the former category stays.
    Task<Result<Unit>> Fetch(CoinHistoryCategory);
    void FetchMore(Callback<> onCompleted) { m_pager->FetchMore(std::move(onCompleted)); }

private:
    struct Page : CoinHistoriesModel
    {
        int64_t CoinCount = 0;
        CoinHistoryCategory Category = CoinHistoryCategory::None;
    };

    Task<Result<Page>> FetchPageAsync(CoinHistoryCategory, int pageIndex);
    void OnPagerChanged(PagedState<Shared<CoinHistoryModel>> const&);

    Ref<Services::CoinService> m_coinService;
    Ref<Services::CoinHistoryService> m_coinHistoryService;
    Owned<DataPager<Page>> m_pager;
};

}
