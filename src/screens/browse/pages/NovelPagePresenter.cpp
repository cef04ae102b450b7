/*
 * Publishes each state of its pager unchanged and leaves all loading to that pager.
 */
#include "screens/browse/pages/NovelPagePresenter.h"

namespace Plumvine::Screens
{

NovelPagePresenter::NovelPagePresenter(int type, NovelPageSource source, AfterFailedPage afterFailedPage)
    : m_type(type)
    , m_pager(Make<DataPager<ContentNovelsModel>>(this, std::move(source), afterFailedPage))
{
    m_pager->Changed.Connect(this, [this](auto const& paged) { m_state.Set(paged); });
}

Task<> NovelPagePresenter::Fetch()
{
    co_await m_pager->FetchAsync();
    // Stops a cancelled caller here, before it goes on to judge the result.
    m_token.ThrowIfCancelled();
}

void NovelPagePresenter::FetchMore(Callback<> onCompleted)
{
    m_pager->FetchMore(std::move(onCompleted));
}

}
