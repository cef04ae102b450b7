#include "screens/reading/novel/NovelWidget.h"

#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/browse/categories/CategoryNovelsScreenUIParameter.h"
#include "screens/browse/lists/NovelListScreenUIParameter.h"
#include "screens/reading/comments/CommentScreenParameter.h"
#include "screens/reading/novel/NovelSummary.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelWidget);

namespace
{

NovelListScreenUIParameter FilteredList(std::string title, FilterType filter, std::string keyword, std::string emptyKey)
{
    constexpr int novelsPerPage = 20;
    NovelListScreenUIParameter list{.GradeType = NovelGradeType::ALL, .TitleText = std::move(title)};
    list.ListViewParam.ContentPadding = NovelListScreenUIParameter::contentPadding;
    list.ListViewParam.Empty = EmptyData{EmptyDataIcon::QuestionMark, std::move(emptyKey)};
    list.ListViewParam.OnFetchAsync = [filter, keyword = std::move(keyword)](int64_t cursor)
    { return App::Get<Services::ContentService>()->GetFilteredNovels(filter, cursor, keyword, novelsPerPage); };
    return list;
}

}

void NovelWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const openCategory = [this](ContentCategory category)
    { Service().ShowSceneUI<ContentNovelListSearchingCategoryScreen>({ToCategory(category)}, {.AllowSameScene = true}); };
    m_summary->Setup({this, [this] { OpenWriterNovels(); }},
        {.OnClickCategory = {this, openCategory}, .OnClickHashTag = {this, [this](std::string const& tag) { OpenHashtagNovels(tag); }}});
    m_commentButton->OnClick(
        this, [this] { Service().ShowSceneUI<CommentScreen>({.TitleName = m_novel->Title, .CurrentNovel = m_novel}); });
}

void NovelWidget::SetNovel(Shared<ContentNovelModel> const& novel)
{
    if (std::exchange(m_novel, novel) == novel)
        return;
    m_summary->SetNovel(novel);
    auto const& statistic = novel->Statistic;
    SetCommentCountText(statistic.CommentCount);
    SetViewCountMainText(statistic.ViewCount);
    SetRatingText(statistic.Rating, statistic.RatingCount);
}

void NovelWidget::SetCommentCountText(int64_t commentCount)
{
    m_commentCountText->SetText(GetString("NOVEL_TEXT_COMMENT_COUNT_NOVEL_COVER", commentCount));
}

void NovelWidget::SetViewCountMainText(int64_t viewCount)
{
    m_viewCountMainText->SetText(GetString("COMMON_TEXT_INTEGER_NUMBER", viewCount));
}

void NovelWidget::SetRatingText(float rating, int64_t ratingCount)
{
    m_ratingText->SetText(GetString("COMMON_TEXT_FLOAT1_NUMBER", rating));
    m_ratingCountText->SetText(GetString("NOVEL_TEXT_RATE", ratingCount));
}

void NovelWidget::OpenWriterNovels()
{
    Service().ShowSceneUI<ContentNovelListSearchingWriterScreen>(
        FilteredList("NOVEL_TEXT_WRITER_RELATED", FilterType::AUTHOR, m_novel->Author.Nickname, "NOVEL_TEXT_WRITER_RELATED_NOVEL_NO_EXIST"),
        {.AllowSameScene = true});
}

void NovelWidget::OpenHashtagNovels(std::string const& tag)
{
    Service().ShowSceneUI<ContentNovelListSearchingHashtagScreen>(
        FilteredList(GetString("NOVEL_TEXT_TAG_RELATED", tag), FilterType::HASHTAG, tag, "NOVEL_TEXT_TAG_RELATED_NOVEL_NO_EXIST"),
        {.AllowSameScene = true});
}

}
