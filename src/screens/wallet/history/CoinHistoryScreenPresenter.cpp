#include "screens/wallet/history/CoinHistoryScreenPresenter.h"

#include "app/services/CoinHistoryService.h"
#include "app/services/CoinService.h"
#include "engine/tasks/Combinators.h"

namespace Plumvine::Screens
{

using namespace Services;

CoinHistoryScreenPresenter::CoinHistoryScreenPresenter(Ref<CoinService> coinService, Ref<CoinHistoryService> coinHistoryService)
    : m_coinService(std::move(coinService))
    , m_coinHistoryService(std::move(coinHistoryService))
    , m_pager(Make<DataPager<Page>>(this, nullptr))
{
    m_pager->Changed.Connect(this, [this](auto const& paged) { OnPagerChanged(paged); });
}

Task<Result<Unit>> CoinHistoryScreenPresenter::Fetch(CoinHistoryCategory category)
{
    if (!co_await m_pager->RestartAsync([this, category](int64_t index) { return FetchPageAsync(category, static_cast<int>(index)); }))
        co_return Error();
    co_return Ok();
}

Task<Result<CoinHistoryScreenPresenter::Page>> CoinHistoryScreenPresenter::FetchPageAsync(CoinHistoryCategory category, int pageIndex)
{
    auto balance = pageIndex == 0 ? m_coinService->GetOwnCoinCount() : Task<Result<int64_t>>::Completed(Ok(m_pager->LastPage().CoinCount));
    auto const [coinCount, histories] = co_await WhenAll(std::move(balance), m_coinHistoryService->GetCoinHistories(category, pageIndex));
    if (!coinCount.IsOk() || !histories.IsOk())
        co_return Error();
    co_return Ok(Page{histories.Value(), coinCount.Value(), category});
}

void CoinHistoryScreenPresenter::OnPagerChanged(PagedState<Shared<CoinHistoryModel>> const& paged)
{
    m_state.Update(
        [&](CoinHistoryState& next)
        {
            next.Content.SetLoading(paged.IsLoading);
            if (paged.IsInitialized)
                next.Content = CoinHistoryState::Initialized{m_pager->LastPage().CoinCount, paged.Items, m_pager->LastPage().Category};
        });
}

}
