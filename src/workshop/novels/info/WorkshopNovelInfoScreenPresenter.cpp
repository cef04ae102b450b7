/*
 * Loads one novel and its episodes for the info screen and publishes them as a single state. A
 * load first previews the known episodes, then fetches the novel, then the episodes through the
 * pager, and ShowWithEpisodes joins both into the content. Later changes of the pager, such as a
 * further page, go through the same method and reuse the novel already shown. A refetch waits
 * until a running load has ended, so that it reads the data after the change.
 */
#include "workshop/novels/info/WorkshopNovelInfoScreenPresenter.h"

#include "api/Quietly.h"
#include "app/services/AccountService.h"
#include "app/services/WorkshopService.h"
#include "engine/tasks/Frame.h"
#include "foundation/storage/LocalStorageMgr.h"
#include "ui/UIScene.h"

namespace Plumvine::Workshop
{

WorkshopNovelInfoScreenPresenter::WorkshopNovelInfoScreenPresenter(Ref<UIScene> view, Ref<LocalStorage::LocalStorageMgr> localStorageMgr,
    Ref<Services::AccountService> accountService, Ref<Services::WorkshopService> workshopService, int64_t novelId)
    : WorkshopNovelPresenter(&view->Service(), std::move(workshopService))
    , m_view(std::move(view))
    , m_localStorageMgr(std::move(localStorageMgr))
    , m_accountService(std::move(accountService))
    , m_novelId(novelId)
    , m_pager(Make<Pager>(
          this, [this](int64_t cursor) { return m_workshopService->GetEpisodes(m_novelId, cursor, pageSize); }, AfterFailedPage::Stop))
{
    // Before the first content there is no novel to join the episodes with, so these changes are
    // passed over and LoadAsync publishes the first content itself.
    m_pager->Changed.Connect(this,
        [this](auto const&)
        {
            if (m_state->Content)
                ShowWithEpisodes(m_state->Content->Novel);
        });
}

Task<bool> WorkshopNovelInfoScreenPresenter::Fetch()
{
    if (m_state->Content.IsLoading())
        co_return true;
    co_await LoadAsync();
    co_return !!m_state->Content;
}

Task<> WorkshopNovelInfoScreenPresenter::RefetchAsync()
{
    co_await WaitWhile([this] { return m_state->Content.IsLoading(); }, m_token);
    if (m_state->Content)
        co_await Fetch();
}

// After the first load the service's copy of the novel will do: it is new enough and follows every change that is made here.
Task<> WorkshopNovelInfoScreenPresenter::LoadAsync()
{
    // Known episodes go to the pager before the first wait.
    m_pager->Preview(m_workshopService->KnownEpisodes(m_novelId));
    auto const loading = m_state.Hold(&WorkshopNovelInfoScreenState::Content);
    auto const novel = co_await m_workshopService->GetNovel(m_novelId, !m_state->Content);
    // The wait may have outlasted the presenter's work, so cancellation is checked before the
    // state is used again.
    m_token.ThrowIfCancelled();
    if (!novel.IsOk())
        co_return;
    auto const load = [this] { return m_pager->FetchAsync(); };
    // With content on show, the reload goes through Quietly and the new novel is published even if
    // the episodes fail, beside those the pager holds. On a first load a failure publishes
    // nothing.
    if (co_await (m_state->Content ? Network::WebServiceHelper::Quietly(load) : load()) || m_state->Content)
        ShowWithEpisodes(novel.Value());
}

void WorkshopNovelInfoScreenPresenter::ShowWithEpisodes(Novel novel)
{
    auto const& paged = m_pager->State();
    EpisodeNumbers numbers{.AvailableParts = *m_pager->LastPage().AvailableParts};
    // Only episodes the pager holds are counted. Items come highest first, so parts 3, 2, 1 are
    // sorted to 1, 2, 3 below.
    for (auto const& episode : paged.Items)
        numbers.UsedParts.push_back(episode->PartNumber);
    std::ranges::sort(numbers.UsedParts);
    std::ranges::sort(numbers.AvailableParts);
    WorkshopNovelInfoScreenState::Initialized page{std::move(novel), paged.Items, std::move(numbers), paged.IsFetchingMore};
    m_state.Update([&](auto& next) { next.Content = std::move(page); });
}

void WorkshopNovelInfoScreenPresenter::OnNovelOptionPopup()
{
    if (!m_state->Content)
        return;
    auto const onCompleted = [this](NovelOptionCompleteState outcome)
    {
        // A deleted novel has no page left to show. Other outcomes may have changed it, so it is
        // read again.
        if (outcome == NovelOptionCompleteState::DELETED)
            m_view->Leave();
        else
            Refetch();
    };
    OnOpenNovelOption(m_state->Content->Novel, {this, onCompleted},
        {{{this, [this] { Run(OnImport()); }}, "WORKSHOP_SHEET_TEXT_IMPORT"},
            {{this, [this] { Run(OnExport()); }}, "WORKSHOP_SHEET_TEXT_EXPORT"}});
}

}
