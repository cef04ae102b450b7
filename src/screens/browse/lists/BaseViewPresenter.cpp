/*
 * Merges three strands of work into one BaseInternalState: the pager's pages, the selection of a
 * novel to read, and the use of a license. IsLoading() joins the three, and each handler writes
 * its result into the state. IsCompleteLoading is the delicate part, since views render only
 * states that have it set.
 */
#include "screens/browse/lists/BaseViewPresenter.h"

namespace Plumvine::Screens
{

BaseViewPresenter::BaseViewPresenter(Ref<UIService> service, NovelPageSource onFetchAsync)
    : m_services(ReadingServices::FromRegistry(std::move(service)))
    , m_onFetchAsync(std::move(onFetchAsync))
    , m_pager(Make<DataPager<ContentNovelsModel>>(this, m_onFetchAsync))
    , m_sideEffectChannel(
          Make<ContentNovelScreenSideEffectChannel>(this, m_services, [this](bool isLoading) { OnUsingLicense(isLoading); }))
{
    m_pager->Changed.Connect(this, [this](auto const& paged) { OnPagerChanged(paged); });
}

Task<> BaseViewPresenter::Fetch()
{
    if (IsDestroyed())
        co_return;
    // OnPagerChanged leaves this flag alone during a load, so it has to be cleared here.
    m_state.Update([](auto& next) { next.IsCompleteLoading = false; });
    // Handing the source over each time is what puts one from SetOnFetchAsync into effect.
    co_await m_pager->RestartAsync(m_onFetchAsync);
}

void BaseViewPresenter::FetchMore(Callback<> onCompleted)
{
    if (IsDestroyed())
        return;
    // A running selection or license use also refuses the further page. The callback still runs,
    // so that the caller does not wait for ever.
    if (m_state->IsLoading)
        onCompleted();
    else
        m_pager->FetchMore(std::move(onCompleted));
}

void BaseViewPresenter::Refetch(int count)
{
    if (!IsDestroyed())
        Run(count < 1 ? m_pager->FetchAsync() : m_pager->FetchAsync(count));
}

void BaseViewPresenter::Read(int64_t novelId, int64_t episodeId, bool continueRead)
{
    m_sideEffectChannel->Read(
        [this, novelId] { return SelectAsync(novelId); }, episodeId, continueRead ? ReadMode::Continue : ReadMode::Open);
}

// Once no load runs, a first page or reload is complete unless it failed, and a further page is
// complete only if it changed the rows. With 20 rows, 20 more give 40 and a render; a failure
// leaves the same 20 and none.
void BaseViewPresenter::OnPagerChanged(PagedState<Shared<ContentNovelModel>> const& paged)
{
    m_state.Update(
        [&](BaseInternalState& next)
        {
            // A further page that failed leaves the very list that was there before.
            if (!paged.IsLoading)
                next.IsCompleteLoading = !paged.IsFetchingMore && (next.IsFetchingMore ? paged.Items != next.Novels : !paged.HasError);
            next.IsLoading = IsLoading();
            next.HasError |= paged.HasError;
            // Novels and IsFetchingMore must be replaced after IsCompleteLoading is worked out,
            // because that compares against their old values.
            next.Novels = paged.Items;
            next.IsFetchingMore = paged.IsFetchingMore;
            next.HasNext = paged.HasNext;
            next.NextCursorIndex = paged.NextCursorIndex;
        });
}

void BaseViewPresenter::OnUsingLicense(bool isUsingLicense)
{
    m_isUsingLicense = isUsingLicense;
    m_state.Update([this](auto& next) { next.IsLoading = IsLoading(); });
}

// Nothing when the novel could not be had, or the reader is turned away from it.
Task<std::optional<NovelSelection>> BaseViewPresenter::SelectAsync(int64_t novelId)
{
    m_isSelecting = true;
    m_state.Update(
        [](auto& next)
        {
            next.IsLoading = true;
            next.IsCompleteLoading = false;
        });
    auto const selection = co_await NovelSelection::FetchAsync(m_services, novelId);
    // Lowered before IsLoading() is asked again below, which would otherwise still count this
    // selection.
    m_isSelecting = false;
    m_token.ThrowIfCancelled();

    // The adult check runs only with a selection at hand, as it dereferences the novel.
    auto const mayRead = selection && !CheckAdultContent(m_services, *selection->Novel);
    m_state.Update(
        [&](BaseInternalState& next)
        {
            next.IsLoading = IsLoading();
            next.HasError |= !selection;
            if (!mayRead)
                return;
            next.SelectedNovel = selection->Novel;
            next.OwnTickets = selection->OwnTickets;
            next.OwnSharedTickets = selection->OwnSharedTickets;
            next.OwnSubscriptionPass = selection->OwnSubscriptionPass;
            // A novel can be read before any page has come. There are then no rows to declare
            // complete.
            next.IsCompleteLoading = m_pager->State().IsInitialized;
        });
    co_return mayRead ? selection : std::nullopt;
}

}
