#pragma once

#include "core/Shared.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "models/novels/ContentNovelModel.h"
#include "screens/common/content/CategoryAndTagsView.h"

namespace Plumvine::Screens
{

class NovelCoverWidget;
class NovelWriterWidget;
class SynopsisView;

// What a novel's page and the viewer both tell of a novel, each in a layout of its own.
class NovelSummary final : public Component
{
public:
    void Setup(Callback<> onClickWriter = {}, CategoryAndTagsViewParameter = {});
    void SetNovel(Shared<ContentNovelModel> const&);

private:
    Ref<NovelCoverWidget> m_cover;
    Ref<Text> m_titleText;
    Ref<NovelWriterWidget> m_writerWidget;
    Ref<SynopsisView> m_synopsis;
    Ref<CategoryAndTagsView> m_categoryAndTags;
    Shared<ContentNovelModel> m_novel;

    TRELLIS_DESCRIBE(NovelSummary, m_cover, m_titleText, m_writerWidget, m_synopsis, m_categoryAndTags);
};

}
