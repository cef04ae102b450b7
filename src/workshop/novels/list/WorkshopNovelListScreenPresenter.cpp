/*
 * Feeds the novel list from a pager that reads by cursor. Fetch starts a load, the pager reports
 * each change, and OnPagerChanged copies it into the screen's state. Creating a novel or using its
 * option popup leads to a refetch.
 */
#include "workshop/novels/list/WorkshopNovelListScreenPresenter.h"

#include "api/Quietly.h"
#include "app/services/WorkshopService.h"
#include "engine/tasks/Frame.h"
#include "workshop/novels/form/NovelEditorViewParameter.h"

namespace Plumvine::Workshop
{

WorkshopNovelListScreenPresenter::WorkshopNovelListScreenPresenter(Ref<UIService> service, Ref<Services::WorkshopService> workshopService)
    : WorkshopNovelPresenter(std::move(service), std::move(workshopService))
    , m_pager(Make<Pager>(this, [this](int64_t cursor) { return m_workshopService->GetNovels(cursor, pageSize); }, AfterFailedPage::Stop))
{
    m_pager->Changed.Connect(this, [this](auto const& paged) { OnPagerChanged(paged); });
}

void WorkshopNovelListScreenPresenter::Fetch()
{
    m_pager->Preview(m_workshopService->KnownNovels());
    auto const load = [this] { return m_pager->FetchAsync(); };
    // Once a list exists, reloads go through Quietly; the first load runs directly.
    Run(m_pager->State().IsInitialized ? Network::WebServiceHelper::Quietly(load) : load());
}

void WorkshopNovelListScreenPresenter::OnPagerChanged(PagedState<Novel> const& paged)
{
    m_state.Update(
        [&](auto& next)
        {
            next.Content.SetLoading(paged.IsLoading);
            // Until the pager is initialized only the loading flag changes, so the screen can tell
            // "not read yet" from an empty list.
            if (paged.IsInitialized)
                next.Content = WorkshopNovelListScreenState::Initialized{paged.Items, paged.IsFetchingMore};
        });
}

Task<> WorkshopNovelListScreenPresenter::RefetchAsync()
{
    co_await WaitWhile([this] { return m_pager->State().IsLoading; }, m_token);
    // If the first load failed there is no list to renew, so nothing is fetched.
    if (m_pager->State().IsInitialized)
        Fetch();
}

Task<> WorkshopNovelListScreenPresenter::OnCreate()
{
    // The editor may close without a result or with false; only a true result calls for a reload.
    if (auto const saved = co_await m_service->ShowSceneUI<NovelEditorScreen, bool>(); saved && *saved)
        Refetch();
}

void WorkshopNovelListScreenPresenter::OnClickItemOption(Novel const& novel)
{
    OnOpenNovelOption(novel, {this, [this](NovelOptionCompleteState) { Refetch(); }});
}

}
