#include "app/services/CoinService.h"
#include "app/services/ContentService.h"
#include "app/services/TicketService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/wallet/products/TicketSalesScene.h"
#include "screens/wallet/tickets/TicketProductListView.h"
#include "screens/wallet/tickets/TicketProductTexts.h"
#include "screens/wallet/tickets/TicketPurchaseOnceScreenParameter.h"
#include "screens/wallet/tickets/TicketPurchaseScreenParameter.h"
#include "screens/wallet/tickets/TicketPurchaseScreenPresenter.h"
#include "ui/UIService.h"
#include "ui/controls/DefaultTabBarView.h"
#include "ui/controls/EmptyDataView.h"
#include "ui/controls/TabView.h"

namespace Plumvine::Screens
{

// Sells the tickets of one novel, pack by pack.
class TicketPurchaseScreen final : public TicketSalesScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    using Fetched = TicketPurchaseScreenState::Fetched;

    static constexpr int RENTAL_TICKET_PRODUCT_TAB_INDEX = 0;
    static constexpr int POSSESSION_TICKET_PRODUCT_TAB_INDEX = 1;

    struct TicketCountWidget
    {
        Ref<SceneObject> Container;
        Ref<Text> CountText;

        TRELLIS_DESCRIBE(TicketCountWidget, Container, CountText);
    };

    struct TicketCountGroupWidget
    {
        TicketCountWidget Rental;
        Ref<SceneObject> Divider;
        TicketCountWidget Possession;

        TRELLIS_DESCRIBE(TicketCountGroupWidget, Rental, Divider, Possession);
    };

    TicketPurchaseScreenParameter const& Settings() const { return ParameterAs<TicketPurchaseScreenParameter>(); }
    void SetUpList(TicketProductListView&, TicketProductType);
    void SetUpTabs();
    void OnShow() override;
    void OnHide() override { m_tabView->Hide(); }
    void Render(TicketPurchaseScreenState const&);
    void RenderCatalog(TicketProductCatalogModel const&);
    std::string EpisodeCountText(Fetched const&) const;
    Task<> FetchFirstAsync();
    Task<> OnClickItem(TicketProductType, TicketProductModel);

    Ref<Text> m_novelTitleText;
    Ref<Text> m_episodeCountText;
    TicketCountGroupWidget m_ownTickets;
    Ref<SceneObject> m_productTabs;
    Ref<TabView> m_tabView;
    Ref<TicketProductListView> m_rentalList;
    Ref<TicketProductListView> m_possessionList;
    Ref<EmptyDataView> m_emptyData;
    Owned<TicketPurchaseScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(TicketPurchaseScreen, m_novelTitleText, m_episodeCountText, m_ownTickets, m_productTabs, m_tabView, m_rentalList,
        m_possessionList, m_emptyData);
};

TRELLIS_COMPONENT(TicketPurchaseScreen);

void TicketPurchaseScreen::OnSetup(UIParameter const& parameter)
{
    TicketSalesScene::OnSetup(parameter);
    m_presenter = MakePresenter<TicketPurchaseScreenPresenter>(
        App::Get<Services::CoinService>(), App::Get<Services::ContentService>(), App::Get<Services::TicketService>(), Settings().NovelId);
    auto const excluded = Settings().ExcludeProductType;
    m_ownTickets.Rental.Container->SetActive(excluded != TicketProductType::Rental);
    m_ownTickets.Possession.Container->SetActive(excluded != TicketProductType::Possession);
    m_ownTickets.Divider->SetActive(excluded == TicketProductType::None);
    m_emptyData->OnSetup(EmptyDataViewParameter{EmptyDataIcon::QuestionMark, CreateTextBuilder("NOVEL_TEXT_TICKET_PURCHASE_UNABLE")});
    SetUpList(*m_rentalList, TicketProductType::Rental);
    SetUpList(*m_possessionList, TicketProductType::Possession);
    SetUpTabs();
}

void TicketPurchaseScreen::SetUpList(TicketProductListView& list, TicketProductType type)
{
    list.OnSetup(TicketProductListViewParameter{
        .ProductType = type,
        .OnClickPurchaseOnce = {this, [this, type] { Service().ShowSceneUI<TicketPurchaseOnceScreen>({Settings().NovelId, type}); }},
        .OnClickItem = {this, [this, type](auto const& product) { Run(OnClickItem(type, product)); }},
    });
}

void TicketPurchaseScreen::SetUpTabs()
{
    auto const wantsPossession = Settings().SelectedProductType == TicketProductType::Possession;
    auto const tab = wantsPossession ? POSSESSION_TICKET_PRODUCT_TAB_INDEX : RENTAL_TICKET_PRODUCT_TAB_INDEX;
    m_tabView->OnSetup(TabViewParameter{
        .Controller = std::make_shared<DefaultTabController>(2, tab),
        .TabBarBuilder
        = DefaultTabBarView::CreateTextTabBarBuilder({"NOVEL_TEXT_PURCHASE_RENTAL_TICKET", "NOVEL_TEXT_PURCHASE_OWN_TICKET"}, false),
        .ContentsBuilder = [this](UIService&) { return std::vector<Ref<UIBase>>{m_rentalList, m_possessionList}; },
        .Tab_Index = tab,
    });
}

void TicketPurchaseScreen::OnShow()
{
    m_tabView->Show();
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    if (auto const& content = m_presenter->State()->Content)
        Run(m_presenter->Fetch());
    else if (!content.IsLoading())
        Run(FetchFirstAsync());
}

void TicketPurchaseScreen::Render(TicketPurchaseScreenState const& state)
{
    m_groups->Show(state.Content);
    SetBusy(state.Content.IsReloading() && !state.IsPurchasing);
    SetChanging(state.IsPurchasing);
    if (!state.Content)
        return;
    auto const& content = *state.Content;
    m_novelTitleText->SetText(content.NovelTitle.empty() ? "-" : content.NovelTitle);
    m_episodeCountText->SetText(EpisodeCountText(content));
    m_ownTickets.Rental.CountText->SetText(GetString("COMMON_TEXT_INTEGER_NUMBER", content.RentalTicketCount));
    m_ownTickets.Possession.CountText->SetText(GetString("COMMON_TEXT_INTEGER_NUMBER", content.PossessionTicketCount));
    m_rentalList->SetActivePurchaseOnceButton(content.MaxPurchasableTicketCount > 0);
    m_possessionList->SetActivePurchaseOnceButton(content.MaxPurchasableTicketCount > 0);
    RenderCatalog(content.TicketCatalog);
}

void TicketPurchaseScreen::RenderCatalog(TicketProductCatalogModel const& catalog)
{
    auto const excluded = Settings().ExcludeProductType;
    auto const sellsRental = catalog.HasAvailableRentalTicketProducts() && excluded != TicketProductType::Rental;
    auto const sellsPossession = catalog.HasAvailablePossessionTicketProducts() && excluded != TicketProductType::Possession;
    m_rentalList->SetProducts(catalog.RentalTicketProducts);
    m_possessionList->SetProducts(catalog.PossessionTicketProducts);

    auto& tabs = m_tabView->Controller();
    tabs.SetTabActive(RENTAL_TICKET_PRODUCT_TAB_INDEX, sellsRental);
    tabs.SetTabActive(POSSESSION_TICKET_PRODUCT_TAB_INDEX, sellsPossession);
    if (tabs.TabIndex() == ITabController::noTab)
        tabs.SetTabIndex(sellsRental ? RENTAL_TICKET_PRODUCT_TAB_INDEX : POSSESSION_TICKET_PRODUCT_TAB_INDEX);
    m_productTabs->SetActive(sellsRental || sellsPossession);
    m_emptyData->Node().SetActive(!sellsRental && !sellsPossession);
}

std::string TicketPurchaseScreen::EpisodeCountText(Fetched const& content) const
{
    switch (Settings().EpisodeCountType)
    {
    case EpisodeCountType::Rented: return GetString("NOVEL_TEXT_DEFICIENT_PURCHASE_OWN", Settings().RentedEpisodeCount);
    case EpisodeCountType::Unread: return GetString("NOVEL_TEXT_NO_READING_HISTORY", content.UnreadEpisodeCount);
    default: return "-";
    }
}

Task<> TicketPurchaseScreen::FetchFirstAsync()
{
    if (!co_await m_presenter->Fetch())
        LeaveUnloaded();
}

Task<> TicketPurchaseScreen::OnClickItem(TicketProductType type, TicketProductModel product)
{
    auto const question = TicketProductTexts::Question(m_presenter->State()->Content->NovelTitle, type, product.TicketCount);
    if (co_await SellAsync(question, product.CoinCount, [=, this] { return m_presenter->Purchase(type, product); }) == ErrorCode::OK)
        co_await TellPurchaseAsync();
}

}
