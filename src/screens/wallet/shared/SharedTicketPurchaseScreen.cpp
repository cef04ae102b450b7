#include "app/services/CoinService.h"
#include "app/services/SharedTicketService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/common/content/DescriptionView.h"
#include "screens/wallet/products/TicketSalesScene.h"
#include "screens/wallet/shared/OwnSharedTicketsView.h"
#include "screens/wallet/shared/SharedTicketProductListView.h"
#include "screens/wallet/shared/SharedTicketPurchaseScreenParameter.h"
#include "screens/wallet/shared/SharedTicketPurchaseScreenPresenter.h"
#include "ui/UIService.h"
#include "ui/controls/EmptyDataView.h"

namespace Plumvine::Screens
{

// Sells the tickets that keep an episode of any novel that takes them.
class SharedTicketPurchaseScreen final : public TicketSalesScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override;
    void Render(SharedTicketPurchaseScreenState const&);
    Task<> FetchAsync();
    Task<> PurchaseAsync(SharedTicketProductModel);

    Ref<OwnSharedTicketsView> m_ownSharedTickets;
    Ref<SceneObject> m_hasItemsGroup;
    Ref<SharedTicketProductListView> m_ticketProductList;
    Ref<DescriptionView> m_description;
    Ref<EmptyDataView> m_emptyData;
    Owned<SharedTicketPurchaseScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(SharedTicketPurchaseScreen, m_ownSharedTickets, m_hasItemsGroup, m_ticketProductList, m_description, m_emptyData);
};

TRELLIS_COMPONENT(SharedTicketPurchaseScreen);

void SharedTicketPurchaseScreen::OnSetup(UIParameter const& parameter)
{
    TicketSalesScene::OnSetup(parameter);
    m_presenter
        = MakePresenter<SharedTicketPurchaseScreenPresenter>(App::Get<Services::CoinService>(), App::Get<Services::SharedTicketService>());
    m_ownSharedTickets->OnSetup(OwnSharedTicketsViewParameter{});
    m_ticketProductList->OnSetup(
        SharedTicketProductListViewParameter{.OnClickItem = {this, [this](auto const& product) { Run(PurchaseAsync(product)); }}});
    m_description->OnSetup(DescriptionViewParameter{
        DescriptionViewParameter::CreateTextBuilders({"NOVEL_TEXT_TICKET_PURCHASE_GUIDE1", "NOVEL_TEXT_TICKET_PURCHASE_GUIDE2"})});
    m_emptyData->OnSetup(EmptyDataViewParameter{EmptyDataIcon::QuestionMark, CreateTextBuilder("NOVEL_TEXT_TICKET_PURCHASE_UNABLE")});
}

void SharedTicketPurchaseScreen::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    Run(FetchAsync());
}

void SharedTicketPurchaseScreen::Render(SharedTicketPurchaseScreenState const& state)
{
    m_groups->Show(state.Content);
    SetBusy(state.Content.IsReloading());
    SetChanging(state.IsPurchasing, SpinnerType::IconOnly);
    if (!state.Content)
        return;
    m_ownSharedTickets->SetOwnSharedTickets(state.Content->OwnSharedTickets);
    auto const& products = state.Content->TicketCatalog.Products;
    m_ticketProductList->SetProducts(products);
    m_hasItemsGroup->SetActive(!products.empty());
    m_emptyData->Node().SetActive(products.empty());
}

Task<> SharedTicketPurchaseScreen::FetchAsync()
{
    if (!co_await m_presenter->Fetch())
        LeaveUnloaded();
}

Task<> SharedTicketPurchaseScreen::PurchaseAsync(SharedTicketProductModel product)
{
    auto const version = m_presenter->State()->Content->TicketCatalog.Version;
    LocalKey const question(
        "NOVEL_TEXT_TICKET_PURCHASE_CONFIRM", GetString(GetLocalKey(SharedTicketType::Possession)), product.TicketCount);
    auto const code = co_await SellAsync(question, product.CoinCount, [=, this] { return m_presenter->Purchase({version, product}); });
    if (code == ErrorCode::OK)
        co_await TellPurchaseAsync();
    else if (code != ErrorCode::NOT_ENOUGH_COIN)
        Leave();
}

}
