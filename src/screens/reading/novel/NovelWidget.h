#pragma once

#include "core/Shared.h"
#include "models/novels/ContentNovelModel.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

class NovelSummary;

// The head of a novel's page. It leads on to the writer's novels, to those of the category or of a tag, and to the comments.
class NovelWidget final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void SetNovel(Shared<ContentNovelModel> const&);

private:
    void SetCommentCountText(int64_t commentCount);
    void SetViewCountMainText(int64_t viewCount);
    void SetRatingText(float rating, int64_t ratingCount);
    void OpenWriterNovels();
    void OpenHashtagNovels(std::string const& tag);

    Ref<NovelSummary> m_summary;
    Ref<Button> m_commentButton;
    Ref<Text> m_commentCountText;
    Ref<Text> m_viewCountMainText;
    Ref<Text> m_ratingText;
    Ref<Text> m_ratingCountText;
    Shared<ContentNovelModel> m_novel;

    TRELLIS_DESCRIBE(NovelWidget, m_summary, m_commentButton, m_commentCountText, m_viewCountMainText, m_ratingText, m_ratingCountText);
};

}
