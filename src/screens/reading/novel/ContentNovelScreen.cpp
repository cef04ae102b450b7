/*
 * Puts together the page of one novel and hands taps to its presenter, which holds the state.
 * Setup makes the presenter first and then the widgets whose callbacks reach it. While the page is
 * shown, a subscription brings the state to Render, which fills the widgets from it. Loading
 * begins when the scene transition has ended, and the page is left if there is nothing to show
 * after that. The novel in the parameter serves the setup and the report, whereas what Render
 * draws comes from the loaded state.
 */
#include "app/services/FavoriteNovelService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "models/novels/ContentNovelModelUtility.h"
#include "screens/common/CommonButtonWidget.h"
#include "screens/common/navigation/TopBarScene.h"
#include "screens/reading/novel/ContentEpisodeListView.h"
#include "screens/reading/novel/ContentNovelScreenNavigationMenuView.h"
#include "screens/reading/novel/ContentNovelScreenParameter.h"
#include "screens/reading/novel/ContentNovelScreenPresenter.h"
#include "screens/reading/novel/NovelTermsCard.h"
#include "screens/reading/novel/NovelWidget.h"
#include "screens/reading/report/ReportParameter.h"
#include "screens/wallet/history/TicketUseHistoryScreenParameter.h"
#include "screens/wallet/rented/RentedEpisodePurchaseScreenParameter.h"
#include "ui/UIService.h"
#include "ui/controls/SortingButtonGroupView.h"
#include "ui/dialogs/OptionPopupParameter.h"
#include "ui/kit/ViewGroups.h"

namespace Plumvine::Screens
{

namespace
{

// In the order of the sort buttons.
constexpr std::array sortingOrders{EpisodeSortingOrder::ByNewestEpisodeNumber, EpisodeSortingOrder::ByOldestEpisodeNumber};

// Gives 0 for the newest first and 1 for the oldest first. The click handler of the sort buttons
// goes the other way, from index to order, through the same array. An order missing from the array
// would give its size, 2, which is no button.
int ButtonOf(EpisodeSortingOrder order)
{
    return static_cast<int>(std::ranges::find(sortingOrders, order) - sortingOrders.begin());
}

}

class ContentNovelScreen final : public TopBarScene, public ISceneTransitionCallback
{
public:
    void OnSetup(UIParameter const&) override;
    void OnTransitionEnd() override { Run(FetchAsync()); }

private:
    void OnShow() override;

    // Known before anything has been loaded, so it must not be expected to follow a later load.
    ContentNovelModel const& GivenNovel() const { return *ParameterAs<ContentNovelScreenParameter>().Novel; }
    Ref<UIBase> CreateNavigationMenu();
    void SetUpEpisodeList();
    void FadePatternBackground();
    void Render(ContentNovelScreenState const&);
    void SetEpisodeListText(int numberOfEpisodes);
    Task<> FetchAsync();
    Task<> SortAsync(EpisodeSortingOrder);
    void OpenReport();
    void OpenOptions();

    Ref<ViewGroups> m_groups;
    Ref<SceneObject> m_patternBackground;
    // The scrolled distance at which the pattern has vanished. The fade divides by it, so it must
    // not be zero.
    float m_patternBackgroundFadeDistance = 100;
    Ref<NovelWidget> m_novel;
    Ref<NovelTermsCard> m_termsCard;
    Ref<Text> m_episodeListText;
    Ref<SortingButtonGroupView> m_sortingButton;
    Ref<ContentEpisodeListView> m_episodeList;
    Ref<CommonButtonWidget> m_lastReadButtonWidget;
    // Not among the described members below, because CreateNavigationMenu loads it when the top
    // view builds its buttons.
    Ref<ContentNovelScreenNavigationMenuView> m_navigationMenu;
    Owned<ContentNovelScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(ContentNovelScreen, m_groups, m_patternBackground, m_patternBackgroundFadeDistance, m_novel, m_termsCard,
        m_episodeListText, m_sortingButton, m_episodeList, m_lastReadButtonWidget);
};

TRELLIS_COMPONENT(ContentNovelScreen);

void ContentNovelScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    auto const services = ReadingServices::FromRegistry(&Service());
    // Has to be there before SetUpEpisodeList, which reads the sorting order from its state at
    // once.
    m_presenter = MakePresenter<ContentNovelScreenPresenter>(services, App::Get<Services::FavoriteNovelService>(), GivenNovel().Id);
    m_topView->OnSetup(CommonTopViewUIParameter{.RightButtonGroupBuilder = [this](UIService&) { return CreateNavigationMenu(); }});
    m_novel->OnSetup(DefaultParameter());
    m_termsCard->OnSetup(NovelTermsCardParameter{GivenNovel().Id, services.ServerSetting.TicketUseMethod});
    m_lastReadButtonWidget->OnSetup(CommonButtonWidgetParameter{.OnClick = {this, [this] { m_presenter->ContinueLastReadEpisode(); }}});
    SetUpEpisodeList();
}

Ref<UIBase> ContentNovelScreen::CreateNavigationMenu()
{
    m_navigationMenu = UIService::Load<ContentNovelScreenNavigationMenuView>(&Node());
    m_navigationMenu->OnSetup(ContentNovelScreenNavigationMenuViewParameter{
        .NovelId = GivenNovel().Id,
        .OnReport = {this, [this] { OpenReport(); }},
        .OnClickFavorite = {this, [this] { m_presenter->ToggleFavorite(); }},
        .OnClickNotification = {this, [this] { m_presenter->ToggleNotification(); }},
        .OnClickOption = {this, [this] { OpenOptions(); }},
    });
    return m_navigationMenu;
}

void ContentNovelScreen::SetUpEpisodeList()
{
    // The two texts must stand in the order of sortingOrders, as the buttons are matched to it by
    // index alone: descending is 0, the newest episode first.
    m_sortingButton->OnSetup(SortingButtonGroupViewParameter{
        .OptionsBuilder
        = SortingButtonGroupViewParameter::CreateOptionsBuilder({"NOVEL_TEXT_ORDER_DESCENDING", "NOVEL_TEXT_ORDER_ASCENDING"}),
        .InitialValue = ButtonOf(m_presenter->State()->SortingOrder),
        .OnClick = {this, [this](int index) { Run(SortAsync(sortingOrders.at(static_cast<size_t>(index)))); }},
    });
    // The first braces fill the base parameter, whose callback asks for more episodes at the end
    // of the list. The second callback is OnClick, which a row calls with its episode.
    m_episodeList->OnSetup(UserEpisodeListViewParameter{
        {.OnEndReached = {this, [this](Callback<> onCompleted) { m_presenter->FetchMoreEpisodes(std::move(onCompleted)); }}},
        {this, [this](ContentEpisodeModel const& episode) { m_presenter->Read(episode); }},
    });
    m_episodeList->Adapter().PositionChanged.Connect(this, [this](double) { FadePatternBackground(); });
}

void ContentNovelScreen::FadePatternBackground()
{
    auto const scrolled = static_cast<float>(m_episodeList->Adapter().Position());
    // With a distance of 100, a scroll of 25 leaves an opacity of 0.75. A scroll of 150 would give
    // -0.5 and a negative one more than 1, so the result is held between 0 and 1.
    m_patternBackground->SetOpacity(Clamp01(1 - scrolled / m_patternBackgroundFadeDistance));
}

void ContentNovelScreen::OnShow()
{
    // Bound to the time the page is shown, so it is made here at each showing and not once in
    // OnSetup.
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
}

void ContentNovelScreen::Render(ContentNovelScreenState const& state)
{
    m_groups->Show(state.Content);
    SetBusy(state.Content.IsReloading());
    SetChanging(state.IsUsingLicense);
    // Without content there is no novel to draw, but the groups and the busy marks above have to
    // follow the state even then.
    if (!state.Content)
        return;

    auto const& novel = state.Content->Selection.Novel;
    // The menu comes from the builder given to the top view, which must have run before content is
    // drawn.
    m_navigationMenu->SetOptionButtonActive(novel->PaymentMethod == NovelPaymentMethod::ExclusivePaid);
    m_navigationMenu->SetFavoriteState(state.Content->Favorite);
    m_novel->SetNovel(novel);
    m_termsCard->Render(*state.Content);
    auto const [main, sub] = ContentNovelModelUtility::GetContinueReadButtonString(novel);
    m_lastReadButtonWidget->UpdateUI(CommonButtonStyle::ENABLE_A, main, sub);
    SetEpisodeListText(novel->EpisodeCount);
    // Follows the state and not the tap. The state keeps the former order until a sort has
    // succeeded, so after a failure the button again matches the episodes in the list.
    m_sortingButton->SetSelectedValue(ButtonOf(state.SortingOrder));
    m_episodeList->Adapter().SetItems(state.Episodes);
}

void ContentNovelScreen::SetEpisodeListText(int numberOfEpisodes)
{
    m_episodeListText->SetText(GetString("NOVEL_TEXT_TOTAL_EPISODE", numberOfEpisodes));
}

Task<> ContentNovelScreen::FetchAsync()
{
    // Fetch answers whether there is content, not whether this load succeeded, so a failed reload
    // does not close a page that already shows a novel.
    if (!co_await m_presenter->Fetch())
        LeaveUnloaded();
}

Task<> ContentNovelScreen::SortAsync(EpisodeSortingOrder order)
{
    // False for a failure and also when the chosen order was already in use. The list has not
    // begun anew then, and the reader keeps the place.
    if (co_await m_presenter->FetchEpisodes(order))
        m_episodeList->ScrollToFirstEpisode();
}

void ContentNovelScreen::OpenReport()
{
    // Takes the novel from the parameter, so a report can be opened before the page has loaded,
    // unlike the options.
    auto const& novel = GivenNovel();
    Service().ShowSceneUI<ReportScreen>(
        {.Type = ReportedType::NOVEL, .Id = novel.Id, .NovelName = novel.Title, .WriterName = novel.Author.Nickname});
}

void ContentNovelScreen::OpenOptions()
{
    // Which buttons the popup gets depends on the loaded novel, so a tap before that opens
    // nothing.
    if (!m_presenter->State()->Content)
        return;
    // A copy of the shared pointer, which the button's callback keeps as well. A reload that
    // replaces the content while the popup is open does not take the novel away from it.
    auto const novel = m_presenter->State()->Content->Selection.Novel;
    OptionPopupParameter options;
    options.Buttons.push_back({{this, [this] { Service().ShowSceneUI<TicketUseHistoryScreen>(); }}, "NOVEL_TEXT_TICKET_USAGE_HISTORY"});
    if (novel->Setting.PossessionMethod.IsAvailable)
    {
        options.Buttons.push_back({{this, [this, novel] { Service().ShowSceneUI<RentedEpisodePurchaseScreen>({.NovelId = novel->Id}); }},
            "NOVEL_TEXT_PURCHASE_OWN"});
    }
    Service().ShowPopupUI<WorkshopOptionPopup>(std::move(options));
}

}
