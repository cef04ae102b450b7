/*
 * Shows the page that follows a finished episode, with its rating, its comments and the way on to
 * the next one. Buttons change nothing on the page themselves: they call the presenter, whose new
 * state comes back through Render. Setting up creates the presenter and must come before showing,
 * which subscribes to the state and starts a fetch. When no content is there after the fetch, the
 * screen leaves.
 */
#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "models/novels/ContentNovelModelUtility.h"
#include "screens/common/novel/NovelWriterWidget.h"
#include "screens/reading/next/NextEpisodeScreenParameter.h"
#include "screens/reading/next/NextEpisodeScreenPresenter.h"
#include "screens/reading/novel/EpisodeSummary.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"
#include "ui/kit/ViewGroups.h"

namespace Plumvine::Screens
{

// Takes the viewer's place when an episode has ended.
class NextEpisodeScreen final : public UIScene, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void OnClose() override { Leave(); }

private:
    using NextEpisodeItemWidget = EpisodeSummary;

    struct RateButtonWidget
    {
        Ref<Button> m_button;
        Ref<Text> m_ratingText;

        void SetRating(float rating) const { m_ratingText->SetText(UIService::GetString("COMMON_TEXT_FLOAT1_NUMBER", rating)); }

        TRELLIS_DESCRIBE(RateButtonWidget, m_button, m_ratingText);
    };

    struct CommentButtonWidget
    {
        Ref<Button> m_button;
        Ref<Text> m_countText;

        void SetCount(int64_t count) const { m_countText->SetText(UIService::GetString("COMMON_TEXT_INTEGER_NUMBER", count)); }

        TRELLIS_DESCRIBE(CommentButtonWidget, m_button, m_countText);
    };

    // Each showing starts a fetch of its own.
    void OnShow() override;
    void Render(NextEpisodeScreenState const&);
    Task<> FetchAsync();

    Ref<ViewGroups> m_groups;
    Ref<Text> m_titleText;
    Ref<NovelWriterWidget> m_writerWidget;
    RateButtonWidget m_rateButtonWidget;
    CommentButtonWidget m_commentButtonWidget;
    Ref<NextEpisodeItemWidget> m_nextEpisodeItem;
    Ref<Button> m_nextEpisodeButton;
    Ref<Button> m_replayEpisodeButton;
    Ref<Button> m_returnButton;
    // Empty until OnSetup; the click handlers and OnShow rely on it.
    Owned<NextEpisodeScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(NextEpisodeScreen, m_groups, m_titleText, m_writerWidget, m_rateButtonWidget, m_commentButtonWidget, m_nextEpisodeItem,
        m_nextEpisodeButton, m_replayEpisodeButton, m_returnButton);
};

TRELLIS_COMPONENT(NextEpisodeScreen);

void NextEpisodeScreen::OnSetup(UIParameter const& parameter)
{
    UIScene::OnSetup(parameter);
    // Bound by position, in the order of the parameter's fields. Both are plain integers, so a
    // swap would still compile.
    auto const& [novelId, episodeId] = ParameterAs<NextEpisodeScreenParameter>();
    m_presenter = MakePresenter<NextEpisodeScreenPresenter>(ReadingServices::FromRegistry(&Service()), novelId, episodeId);
    m_writerWidget->OnSetup(NovelWriterWidgetParameter{.FontSize = 36});
    // Rating waits for an answer and therefore returns a task that has to be started; the other
    // commands return at once.
    m_rateButtonWidget.m_button->OnClick(this, [this] { Run(m_presenter->Rate()); });
    m_commentButtonWidget.m_button->OnClick(this, [this] { m_presenter->WriteComment(); });
    m_nextEpisodeButton->OnClick(this, [this] { m_presenter->ReadNextEpisode(); });
    m_replayEpisodeButton->OnClick(this, [this] { m_presenter->ReadCurrentEpisode(); });
    m_returnButton->OnClick(this, [this] { m_presenter->ReturnToNovel(); });
}

void NextEpisodeScreen::OnShow()
{
    // Subscribed before the fetch, so that Render also sees the loading that the fetch reports.
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    Run(FetchAsync());
}

void NextEpisodeScreen::Render(NextEpisodeScreenState const& state)
{
    // These three come before the test for content, because loading and busy marks have to change
    // while there is nothing to draw yet.
    m_groups->Show(state.Content);
    SetBusy(state.IsRating || state.Content.IsReloading());
    // Kept apart from the busy mark above, so that using a licence shows its own kind of spinner.
    SetChanging(state.IsUsingLicense, SpinnerType::IconOnly);
    if (!state.Content)
        return;

    // Also bound by position, so the names must follow the order of the fields in Fetched.
    auto const& [selection, episode, nextEpisode] = *state.Content;
    m_titleText->SetText(episode->GetTitle());
    m_writerWidget->UpdateUI(
        ContentNovelModelUtility::GetNicknameWithPublisherNameString(selection.Novel), selection.Novel->Author.AuthorType);
    m_rateButtonWidget.SetRating(episode->Statistic.Rating);
    m_commentButtonWidget.SetCount(episode->Statistic.CommentCount);
    // The item and its button come and go together: after the newest episode both are hidden, and
    // the item is not filled, as there is nothing to dereference. They are set both ways because a
    // later state can bring a next episode.
    m_nextEpisodeItem->Node().SetActive(!!nextEpisode);
    m_nextEpisodeButton->Node().SetActive(!!nextEpisode);
    if (nextEpisode)
        m_nextEpisodeItem->SetEpisode(*nextEpisode);
}

Task<> NextEpisodeScreen::FetchAsync()
{
    // A cancelled fetch throws past this test, so LeaveUnloaded is not reached then.
    if (!co_await m_presenter->Fetch())
        LeaveUnloaded();
}

}
