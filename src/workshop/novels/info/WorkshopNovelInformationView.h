/*
 * Declares the card that shows a novel's cover, texts and figures. The parameter carries only the
 * id, while the novel itself arrives later, and repeatedly, through UpdateUI.
 */
#pragma once

#include "core/Shared.h"
#include "engine/tasks/Task.h"
#include "models/workshop/WorkshopNovelModel.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{
// Forward declarations are enough for the references below; the source file includes the full
// types.
class CategoryAndTagsView;
class NovelCoverWidget;
class NovelWriterWidget;
class SynopsisView;
}

namespace Plumvine::Workshop
{

struct WorkshopNovelInformationViewParameter
{
    int64_t NovelId = 0;
};

// The card of a novel above its episodes.
class WorkshopNovelInformationView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    // Call after OnSetup. A novel equal to the last one changes nothing.
    void UpdateUI(Shared<WorkshopNovelModel> const&);

private:
    Task<> OpenCommentsAsync(int64_t novelId);

    Ref<Screens::NovelCoverWidget> m_coverWidget;
    Ref<Text> m_titleLabel;
    Ref<Screens::NovelWriterWidget> m_writerWidget;
    Ref<Screens::CategoryAndTagsView> m_categoryAndTags;
    Ref<Text> m_viewCountLabel;
    Ref<Text> m_commentCountLabel;
    Ref<Text> m_ratingLabel;
    Ref<Text> m_ratingTextLabel;
    Ref<Screens::SynopsisView> m_synopsis;
    Ref<Button> m_commentButton;
    // The novel last drawn, shared with its other holders. It is set by UpdateUI and so is not
    // among the described members below.
    Shared<WorkshopNovelModel> m_novel;

    TRELLIS_DESCRIBE(WorkshopNovelInformationView, m_coverWidget, m_titleLabel, m_writerWidget, m_categoryAndTags, m_viewCountLabel,
        m_commentCountLabel, m_ratingLabel, m_ratingTextLabel, m_synopsis, m_commentButton);
};

}
