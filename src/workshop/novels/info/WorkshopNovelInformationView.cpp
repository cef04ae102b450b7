/*
 * Fills the card of a novel and opens its comments. OnSetup must run first, as it sets up the
 * child widgets and ties the comment button to the novel id of the parameter. UpdateUI then draws
 * each new novel and remembers it, and the remembered one later gives the comment screen its
 * title. The comment screen needs a different model, which is fetched from the content service on
 * each click.
 */
#include "workshop/novels/info/WorkshopNovelInformationView.h"

#include "app/services/AccountService.h"
#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "screens/common/content/CategoryAndTagsView.h"
#include "screens/common/content/SynopsisView.h"
#include "screens/common/covers/NovelCoverWidget.h"
#include "screens/common/novel/NovelWriterWidget.h"
#include "screens/reading/comments/CommentScreenParameter.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(WorkshopNovelInformationView);

void WorkshopNovelInformationView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_coverWidget->OnSetup();
    m_writerWidget->OnSetup(Screens::NovelWriterWidgetParameter{.FontSize = 36});
    m_synopsis->OnSetup(Screens::SynopsisViewParameter());
    m_categoryAndTags->OnSetup(Screens::CategoryAndTagsViewParameter());
    auto const novelId = ParameterAs<WorkshopNovelInformationViewParameter>().NovelId;
    // The id is copied into the handler, so a click does not depend on UpdateUI having run.
    // ShowBusy wraps the whole request.
    m_commentButton->SetOnClick(this, [=, this] { Run(Service().CurrentScene()->ShowBusy(OpenCommentsAsync(novelId))); });
}

void WorkshopNovelInformationView::UpdateUI(Shared<WorkshopNovelModel> const& novel)
{
    // Stores the new novel and compares it with the former one in one step. An equal one is
    // already drawn, so the labels and the cover are left alone.
    if (std::exchange(m_novel, novel) == novel)
        return;
    m_titleLabel->SetText(novel->Title);
    // The grade is that of the account in use and is not read from the novel.
    m_writerWidget->UpdateUI(novel->GetNicknameWithPublisherNameString(), App::Get<Services::AccountService>()->Account()->Grade);
    // A blank synopsis hides its whole node, so no empty block remains.
    m_synopsis->Node().SetActive(!IsEmptyOrWhiteSpace(novel->Synopsis));
    m_synopsis->SetSynopsis(novel->Synopsis);
    m_categoryAndTags->SetCategoryAndTags(novel->Category, novel->HashTags);
    Run(m_coverWidget->UpdateUIAsync(novel->Cover, novel->PaymentMethod, novel->Publish.IsPublished));

    auto const& statistic = novel->Statistic;
    // Comments can be opened only for a published novel, though the count label is filled in
    // either way.
    m_commentButton->Node().SetActive(novel->Publish.IsPublished);
    m_commentCountLabel->SetText(GetString("NOVEL_TEXT_COMMENT_COUNT_NOVEL_COVER", statistic.CommentCount));
    m_viewCountLabel->SetText(Format("{0:n0}", statistic.ViewCount));
    m_ratingLabel->SetText(Format("{0:f1}", statistic.Rating));
    m_ratingTextLabel->SetText(GetString("NOVEL_TEXT_RATE", statistic.RatingCount));
}

Task<> WorkshopNovelInformationView::OpenCommentsAsync(int64_t novelId)
{
    auto const forReaders = co_await App::Get<Services::ContentService>()->GetContentNovel(novelId, false);
    // The author may have moved on during the request. IsDestroyed is asked before Node and
    // Service, which belong to a live view, and a hidden or covered scene must not have comments
    // open over it.
    if (forReaders.IsOk() && !IsDestroyed() && Node().IsActiveInHierarchy() && !Service().IsSceneCovered())
        Service().ShowSceneUI<Screens::CommentScreen>({.TitleName = m_novel->Title, .CurrentNovel = forReaders.Value()});
}

}
