#pragma once

#include "screens/browse/lists/NovelPageSource.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Screens
{

using NovelPageState = PagedState<Shared<ContentNovelModel>>;
using RankingListScreenState = NovelPageState;
using CategoryScreenState = NovelPageState;
using LibraryScreenState = NovelPageState;

// The novels on one of several pages that the reader swipes through: a period of the ranking, a category, a list of the library.
class NovelPagePresenter : public Presenter<NovelPageState>
{
public:
    static constexpr int pageSize = 20;

    NovelPagePresenter(int type, NovelPageSource, AfterFailedPage);

    // The value of the enumeration that tells the screen's pages apart.
    int Type() const { return m_type; }

    // The first novels, or else all that were read once more. A failure keeps the rows.
    virtual Task<> Fetch();
    virtual void FetchMore(Callback<> onCompleted);

    // No load has brought anything to show, and none is under way.
    bool HasInitializationFailed() const { return m_state->HasError && !m_state->IsInitialized && !m_state->IsLoading; }

private:
    int m_type = 0;
    Owned<DataPager<ContentNovelsModel>> m_pager;
};

using RankingListViewPresenter = NovelPagePresenter;
using CategoryNovelListViewPresenter = NovelPagePresenter;

}
