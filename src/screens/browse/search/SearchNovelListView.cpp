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
#include "ui/SpinnerPopup.h"

namespace Plumvine::Screens
{

class NovelSearchListItemView final : public NovelBasicListItemView
{
public:
    void UpdateUI_FocusKeyword(std::string_view keyword)
    {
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
        dynamic_cast<NovelSearchListItemView&>(row).UpdateUI_FocusKeyword(m_keyword);
    }

    std::string m_keyword;
};

TRELLIS_COMPONENT(NovelSearchListItemView);
TRELLIS_COMPONENT(NovelSearchListScrollContainer);
TRELLIS_COMPONENT(SearchNovelListView);

void SearchNovelListView::Search(std::string keyword)
{
    m_keyword = std::move(keyword);
    Node().SetActive(false);
    RepeatSearch();
}

void SearchNovelListView::RepeatSearch()
{
    auto const token = m_search.Restart(DestroyToken());
    if (IsEmptyOrWhiteSpace(m_keyword))
        Node().SetActive(false);
    else
        Run(SpinnerPopup::Run(Service(), [this](auto search) { return SearchAsync(search); }, token, SpinnerType::IconOnly));
}

Task<> SearchNovelListView::SearchAsync(CancellationToken token)
{
    constexpr int pageSize = 20;
    m_results->SetKeyword(m_keyword);
    m_presenter->SetOnFetchAsync([keyword = m_keyword](int64_t cursor)
        { return App::Get<Services::ContentService>()->GetFilteredNovels(FilterType::KEYWORD, cursor, keyword, pageSize); });
    co_await m_presenter->Fetch();
    token.ThrowIfCancelled();

    // Results that are on view are those of this keyword: they stay as they are scrolled, also after a failure.
    if (Node().IsActive() || !m_presenter->State().Value().IsCompleteLoading)
        co_return;
    Node().SetActive(true);
    m_results->Adapter().SetNormalizedPosition(1);
}

}
