/*
 * Holds the author's points and statements as one observable state and sends settlements to the
 * account service. The pager asks FetchPageAsync for pages; their items come back into the state
 * through the pager's Changed signal, while the points are written straight from each answer.
 * Adjust replaces all loaded pages with the first page that comes with its answer.
 */
#include "workshop/novels/settlement/AdjustPremiumWriterViewPresenter.h"

#include "app/services/AccountService.h"
#include "engine/base/Ascii.h"

#include <algorithm>

namespace Plumvine::Workshop
{

namespace
{

constexpr int pageSize = 20;
constexpr int64_t settlementUnit = 1000;

}

AdjustPremiumWriterViewPresenter::AdjustPremiumWriterViewPresenter(Ref<Services::AccountService> accountService)
    : m_accountService(std::move(accountService))
    , m_pager(Make<DataPager<AdjustStatementsModel>>(this, [this](int64_t cursor) { return FetchPageAsync(cursor); }))
{
    m_pager->Changed.Connect(this,
        [this](auto const& paged)
        {
            m_state.Update(
                [&](auto& next)
                {
                    next.IsCompleteLoading = paged.IsInitialized;
                    next.Bills = paged.Items;
                });
        });
}

std::optional<int64_t> AdjustPremiumWriterViewPresenter::AmountOf(std::string_view text, int64_t maxPoint)
{
    auto const typed = ParseNumber<int64_t>(text);
    if (!typed)
        return std::nullopt;
    // The integer division drops the remainder: 7000 typed with 5400 points is cut to 5400, then
    // 5400 / 1000 * 1000 gives 5000. Negative input ends as 0.
    return std::max<int64_t>(std::min(*typed, maxPoint), 0) / settlementUnit * settlementUnit;
}

Task<bool> AdjustPremiumWriterViewPresenter::Fetch()
{
    co_await m_pager->RestartAsync();
    m_token.ThrowIfCancelled();
    // A later fetch may have taken the place of this one.
    co_return m_pager->State().IsInitialized || m_pager->State().IsLoading;
}

// A settlement starts the list anew, so a page that was asked for meanwhile would leave a gap.
void AdjustPremiumWriterViewPresenter::FetchMore(Callback<> onCompleted)
{
    if (m_state->IsAdjusting)
        onCompleted();
    else
        m_pager->FetchMore(std::move(onCompleted));
}

Task<Result<AdjustStatementsModel>> AdjustPremiumWriterViewPresenter::FetchPageAsync(int64_t cursor)
{
    auto const adjustment = co_await m_accountService->GetAdjustment(cursor, pageSize);
    // Checked after the wait, so that a cancelled presenter does not write to its state.
    m_token.ThrowIfCancelled();
    if (!adjustment.IsOk())
        co_return Error();
    m_state.Update([&](auto& next) { next.Points = adjustment.Value().Point; });
    co_return Ok(adjustment.Value().Statements);
}

Task<Result<Unit, ErrorCode>> AdjustPremiumWriterViewPresenter::Adjust(int64_t point)
{
    // Lives until the coroutine ends, so IsAdjusting also covers the reload after a failure.
    auto const busy = m_state.Hold(&AdjustmentState::IsAdjusting);
    auto const adjustment = co_await m_accountService->Adjust(point);
    m_token.ThrowIfCancelled();
    if (!adjustment.IsOk())
    {
        // The author has fewer points than shown, or only the answer was lost.
        co_await m_pager->FetchAsync();
        m_token.ThrowIfCancelled();
        co_return Error(adjustment.Error());
    }
    auto const& firstPage = adjustment.Value().Statements;
    m_state.Update([&](auto& next) { next.Points = adjustment.Value().Point; });
    m_pager->Update(
        [&](auto& paged)
        {
            // Further pages loaded earlier are dropped here and fetched again on scrolling.
            paged.Items = firstPage.Items;
            // Paging goes on behind the first page: a LastIndex of 19 makes 20 the next cursor.
            paged.NextCursorIndex = firstPage.LastIndex + 1;
            paged.HasNext = firstPage.HasNext;
        });
    co_return Ok();
}

}
