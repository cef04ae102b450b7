#include "screens/browse/lists/BaseViewPresenter.h"

#include "app/services/AccountService.h"
#include "app/services/ContentService.h"
#include "app/services/SharedTicketService.h"
#include "app/services/SubscriptionPassService.h"
#include "app/services/TicketService.h"
#include "core/App.h"
#include "engine/tasks/Combinators.h"
#include "ui/UIService.h"
#include "ui/dialogs/NoticeUIParameter.h"

namespace Plumvine::Screens
{

using namespace Services;

BaseViewPresenter::BaseViewPresenter(Ref<UIService> service, NovelPageSource onFetchAsync)
    : m_service(std::move(service))
    , m_onFetchAsync(std::move(onFetchAsync))
    , m_pager(Make<DataPager<ContentNovelsModel>>(this, m_onFetchAsync))
{
    m_pager->Changed.Connect(this, [this](auto const& paged) { OnPagerChanged(paged); });
}

Task<> BaseViewPresenter::Fetch()
{
    if (IsDestroyed())
        co_return;
    m_state.Update([](auto& next) { next.IsCompleteLoading = false; });
    co_await m_pager->RestartAsync(m_onFetchAsync);
}

void BaseViewPresenter::FetchMore(Callback<> onCompleted)
{
    if (IsDestroyed())
        return;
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
    if (!IsDestroyed())
        Run(ReadAsync(novelId, episodeId, continueRead));
}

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
            next.Novels = paged.Items;
            next.IsFetchingMore = paged.IsFetchingMore;
            next.HasNext = paged.HasNext;
            next.NextCursorIndex = paged.NextCursorIndex;
        });
}

Task<> BaseViewPresenter::ReadAsync(int64_t novelId, int64_t episodeId, bool continueRead)
{
    if (!co_await SelectAsync(novelId))
        co_return;
    auto const episode = co_await App::Get<ContentService>()->GetContentEpisode(novelId, episodeId);
    if (episode.IsOk() && !IsDestroyed())
        Log::Warning("Reading can't start yet: episode {}, {}", episodeId, continueRead ? "continued" : "from its beginning");
}

// True when the state holds the novel with what the reader owns for it.
Task<bool> BaseViewPresenter::SelectAsync(int64_t novelId)
{
    ++m_selectionsUnderWay;
    m_state.Update(
        [](auto& next)
        {
            next.IsLoading = true;
            next.IsCompleteLoading = false;
        });
    auto const selection = co_await FetchSelectionAsync(novelId);
    --m_selectionsUnderWay;
    m_token.ThrowIfCancelled();

    auto const mayRead = selection && !CheckAdultContent(selection->Novel->IsAdultContent);
    m_state.Update(
        [&](BaseInternalState& next)
        {
            next.IsLoading = IsLoading();
            next.HasError |= !selection;
            if (!mayRead)
                return;
            next.SelectedNovel = selection->Novel;
            next.OwnTickets = selection->Tickets;
            next.OwnSharedTickets = selection->SharedTickets;
            next.OwnSubscriptionPass = selection->Pass;
            next.IsCompleteLoading = m_pager->State().IsInitialized;
        });
    co_return mayRead;
}

// Nothing after any failure, thrown ones too: the list must not stay busy.
Task<std::optional<BaseViewPresenter::Selection>> BaseViewPresenter::FetchSelectionAsync(int64_t novelId)
{
    try
    {
        auto const [novel, tickets, sharedTickets] = co_await WhenAll(App::Get<ContentService>()->GetContentNovel(novelId, false),
            App::Get<TicketService>()->GetOwnTickets(novelId), App::Get<SharedTicketService>()->GetOwnSharedTickets());
        if (!novel.IsOk() || !tickets.IsOk() || !sharedTickets.IsOk())
            co_return std::nullopt;
        auto const pass = co_await App::Get<SubscriptionPassService>()->GetSubscriptionPass(novel.Value()->PaymentMethod);
        if (pass.IsOk())
            co_return Selection{novel.Value(), tickets.Value(), sharedTickets.Value(), pass.Value()};
    }
    catch (OperationCanceled const&)
    {
        co_return std::nullopt;
    }
    catch (std::exception const& error)
    {
        Log::Error("Novel {} could not be prepared for reading: {}", novelId, error.what());
    }
    co_return std::nullopt;
}

// True when the reader is turned away.
bool BaseViewPresenter::CheckAdultContent(bool isAdult) const
{
    if (!isAdult || App::Get<AccountService>()->IsVerifyIdentify())
        return false;
    m_service->ShowPopupUI<NoticePopup>({
        .TitleText = UIService::GetString("COMMON_TEXT_NOTICE"),
        .MessageText = UIService::GetString("COMMON_TEXT_ADULT_UNDER_19_DENINED"),
    });
    return true;
}

}
