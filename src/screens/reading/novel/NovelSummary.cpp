/*
 * Shows a novel's cover, title, writer, synopsis, category and tags. Setup prepares the parts and
 * belongs before SetNovel, which remembers the novel it was given so that it can leave out work
 * when the next one brings nothing new.
 */
#include "screens/reading/novel/NovelSummary.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "models/novels/ContentNovelModelUtility.h"
#include "screens/common/content/SynopsisView.h"
#include "screens/common/covers/NovelCoverWidget.h"
#include "screens/common/novel/NovelWriterWidget.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelSummary);

void NovelSummary::Setup(Callback<> onClickWriter, CategoryAndTagsViewParameter chips)
{
    m_cover->OnSetup();
    m_writerWidget->OnSetup(NovelWriterWidgetParameter{.FontSize = 36, .OnClick = std::move(onClickWriter)});
    m_synopsis->OnSetup(SynopsisViewParameter());
    m_categoryAndTags->OnSetup(std::move(chips));
}

void NovelSummary::SetNovel(Shared<ContentNovelModel> const& novel)
{
    // The former novel is empty at the first call, which is why the condition for the cover tests
    // it before comparing the covers and payment methods.
    auto const former = std::exchange(m_novel, novel);
    if (former == novel)
        return;
    m_titleText->SetText(novel->Title);
    m_writerWidget->UpdateUI(ContentNovelModelUtility::GetNicknameWithPublisherNameString(novel), novel->Author.AuthorType);
    // A synopsis of nothing but blanks counts as none, and its view is hidden.
    m_synopsis->Node().SetActive(!IsEmptyOrWhiteSpace(novel->Synopsis));
    m_synopsis->SetSynopsis(novel->Synopsis);
    m_categoryAndTags->SetCategoryAndTags(novel->Category, novel->HashTags);
    // A cover that is asked for again blinks.
    if (!former || former->Cover != novel->Cover || former->PaymentMethod != novel->PaymentMethod)
        Run(m_cover->UpdateUIAsync(novel->Cover, novel->PaymentMethod));
}

}
