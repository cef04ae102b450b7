#pragma once

#include "screens/browse/lists/BaseInternalState.h"
#include "screens/browse/lists/IBaseViewPresenter.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/kit/Presenter.h"

namespace Corvelle::UI
{
class UIService;
}

namespace Plumvine::Screens
{

// Feeds a list of novels from a source of pages, and starts the reading of a novel in it. Once retired, it does nothing.
class BaseViewPresenter final : public Presenter<BaseInternalState>, public IBaseViewPresenter
{
public:
    BaseViewPresenter(Ref<UIService>, NovelPageSource);

    // Counts from the next Fetch.
    void SetOnFetchAsync(NovelPageSource source) { m_onFetchAsync = std::move(source); }

    Task<> Fetch() override;
    void FetchMore(Callback<> onCompleted) override;
    void Refetch(int count) override;
    void Read(int64_t novelId, int64_t episodeId, bool continueRead) override;

private:
    struct Selection
    {
        Shared<ContentNovelModel> Novel;
        OwnTicketsModel Tickets;
        OwnSharedTicketsModel SharedTickets;
        SubscriptionPassModel Pass;
    };

    void OnPagerChanged(PagedState<Shared<ContentNovelModel>> const&);

    Task<> ReadAsync(int64_t novelId, int64_t episodeId, bool continueRead);
    Task<bool> SelectAsync(int64_t novelId);
    static Task<std::optional<Selection>> FetchSelectionAsync(int64_t novelId);
    bool CheckAdultContent(bool isAdult) const;
    bool IsLoading() const { return m_selectionsUnderWay > 0 || m_pager->State().IsLoading; }

    Ref<UIService> m_service;
    NovelPageSource m_onFetchAsync;
    Owned<DataPager<ContentNovelsModel>> m_pager;
    int m_selectionsUnderWay = 0;
};

}
