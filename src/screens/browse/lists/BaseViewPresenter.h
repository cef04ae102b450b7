#pragma once

#include "screens/browse/lists/BaseInternalState.h"
#include "screens/browse/lists/IBaseViewPresenter.h"
#include "screens/reading/flow/ContentNovelScreenSideEffectChannel.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/kit/Presenter.h"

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

    bool HasInitializationFailed() const { return m_state->HasError && !m_pager->State().IsInitialized && !IsLoading(); }

private:
    void OnPagerChanged(PagedState<Shared<ContentNovelModel>> const&);

    void OnUsingLicense(bool);
    Task<std::optional<NovelSelection>> SelectAsync(int64_t novelId);
    bool IsLoading() const { return m_isSelecting || m_isUsingLicense || m_pager->State().IsLoading; }

    ReadingServices m_services;
    NovelPageSource m_onFetchAsync;
    Owned<DataPager<ContentNovelsModel>> m_pager;
    Owned<ContentNovelScreenSideEffectChannel> m_sideEffectChannel;
    bool m_isSelecting = false;
    bool m_isUsingLicense = false;
};

}
