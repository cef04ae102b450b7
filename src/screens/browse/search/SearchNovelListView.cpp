/*
 * Runs a keyword search and shows the novels found, with the keyword marked in title and writer.
 * Search hides the view and starts SearchAsync, which hands the same keyword to the rows and to
 * the presenter's fetch, and shows the view again once the first page is complete. RepeatSearch
 * reloads results that are there and otherwise searches anew.
 */
#include "screens/browse/search/SearchNovelListView.h"

#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Utf16.h"
#include "models/novels/ContentNovelModelUtility.h"
#include "screens/browse/lists/BaseViewPresenter.h"
#include "screens/browse/rows/NovelBasicListItemView.h"
#include "screens/browse/search/KeywordHighlight.h"
#include "screens/common/novel/NovelWriterWidget.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

class NovelSearchListItemView final : public NovelBasicListItemView
{
public:
    void UpdateUI_FocusKeyword(std::string_view keyword)
    {
        // Has to run after the row's own update, which writes title and writer without the accent.
        m_titleWidget->SetMarkup(HighlightKeyword(ContentNovelModelUtility::GetTitleString(m_item), keyword));
        m_writerInfoWidget->SetMarkup(HighlightKeyword(ContentNovelModelUtility::GetNicknameString(m_item), keyword));
    }
};

class NovelSearchListScrollContainer final : public NovelListScrollContainer
{
public:
    void SetKeyword(std::string keyword) { m_keyword = std::move(keyword); }

private:
    void OnUpdateView(NovelListItemView& row, Shared<ContentNovelModel> const&) override
    {
        // The cast throws std::bad_cast for a row of another type, so the list's rows must be
        // NovelSearchListItemView.
        dynamic_cast<NovelSearchListItemView&>(row).UpdateUI_FocusKeyword(m_keyword);
    }

    std::string m_keyword;
};

TRELLIS_COMPONENT(NovelSearchListItemView);
TRELLIS_COMPONENT(NovelSearchListScrollContainer);
TRELLIS_COMPONENT(SearchNovelListView);

void SearchNovelListView::Search(std::string keyword)
{
    // Restarted before the check for a blank keyword, so that a search still running cannot bring
    // its results back.
    auto const token = m_search.Restart(DestroyToken());
    m_keyword = std::move(keyword);
    m_hasResults = false;
    Node().SetActive(false);
    if (!IsEmptyOrWhiteSpace(m_keyword))
        Run(Service().CurrentScene()->ShowBusy(SearchAsync(token)));
}

void SearchNovelListView::RepeatSearch()
{
    if (m_hasResults)
        Run(ShowBusy(ReloadAsync(DestroyToken())));
    else
        Search(m_keyword);
}

Task<> SearchNovelListView::SearchAsync(CancellationToken token)
{
    constexpr int pageSize = 20;
    m_results->SetKeyword(m_keyword);
    // The fetch has its own copy of the keyword, since m_keyword changes with the next search.
    m_presenter->SetOnFetchAsync([keyword = m_keyword](int64_t cursor)
        { return App::Get<Services::ContentService>()->GetFilteredNovels(FilterType::KEYWORD, cursor, keyword, pageSize); });
    co_await m_presenter->Fetch();
    // Stops a search that has been replaced, before it touches the flag and the view of the newer
    // one.
    token.ThrowIfCancelled();

    m_hasResults = m_presenter->State().Value().IsCompleteLoading;
    Node().SetActive(m_hasResults);
    m_results->Adapter().SetNormalizedPosition(1);
}

Task<> SearchNovelListView::ReloadAsync(CancellationToken token)
{
    m_presenter->Refetch(0);
    // Refetch is not awaited itself, so the end of the reload is read from the state; the token
    // ends the wait when the view is destroyed.
    co_await WaitUntil([this] { return !m_presenter->State().Value().IsLoading; }, token);
}

}
