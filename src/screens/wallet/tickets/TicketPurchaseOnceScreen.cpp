#include "app/services/CoinService.h"
#include "app/services/ContentService.h"
#include "app/services/TicketService.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/controls/ControlState.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/common/ScreenUtility.h"
#include "screens/common/content/DescriptionView.h"
#include "screens/wallet/products/TicketSalesScene.h"
#include "screens/wallet/tickets/ModifiableTicketProductListView.h"
#include "screens/wallet/tickets/TicketProductTexts.h"
#include "screens/wallet/tickets/TicketProductView.h"
#include "screens/wallet/tickets/TicketPurchaseOnceScreenParameter.h"
#include "screens/wallet/tickets/TicketPurchaseOnceScreenPresenter.h"
#include "ui/SoftKeyboardOffset.h"
#include "ui/UIService.h"
#include "ui/dialogs/DialogPopupUtility.h"

namespace Plumvine::Screens
{

namespace
{

std::string SummaryName(TicketProductType type, TicketProductModel const& summary)
{
    return TicketProductTexts::NameOf(type) + " " + UIService::GetString("COMMON_TEXT_TICKET_AMOUNT", summary.TicketCount);
}

std::string SummaryPrice(TicketProductType, TicketProductModel const& summary)
{
    return UIService::GetString("NOVEL_TEXT_PURCHASE_TOTAL", summary.CoinCount);
}

}

// Sells an exact number of a novel's tickets, put together from several packs.
class TicketPurchaseOnceScreen final : public TicketSalesScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    struct MaxPurchasableTicketCountWidget
    {
        Ref<SceneObject> Container;
        Ref<Text> CountText;

        TRELLIS_DESCRIBE(MaxPurchasableTicketCountWidget, Container, CountText);
    };

    TicketProductType ProductType() const { return ParameterAs<TicketPurchaseOnceScreenParameter>().ProductType; }
    void OnShow() override;
    void Render(TicketPurchaseOnceScreenState const&);
    Task<> FetchFirstAsync();
    Task<> OnClickPurchase();

    Ref<Text> m_novelTitleText;
    MaxPurchasableTicketCountWidget m_limit;
    Ref<ModifiableTicketProductListView> m_productList;
    Ref<DescriptionView> m_description;
    Ref<TicketProductView> m_summary;
    Ref<Button> m_purchaseButton;
    Owned<TicketPurchaseOnceScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(TicketPurchaseOnceScreen, m_novelTitleText, m_limit, m_productList, m_description, m_summary, m_purchaseButton);
};

TRELLIS_COMPONENT(TicketPurchaseOnceScreen);

void TicketPurchaseOnceScreen::OnSetup(UIParameter const& parameter)
{
    TicketSalesScene::OnSetup(parameter);
    m_presenter = MakePresenter<TicketPurchaseOnceScreenPresenter>(App::Get<Services::ContentService>(), App::Get<Services::CoinService>(),
        App::Get<Services::TicketService>(), ParameterAs<TicketPurchaseOnceScreenParameter>().NovelId, ProductType());
    SoftKeyboardOffset::ApplyHandler(&Node());
    m_limit.Container->SetActive(ProductType() != TicketProductType::None);
    ShowState(*m_limit.Container, ControlState::On, ProductType() == TicketProductType::Possession);
    m_productList->OnSetup(ModifiableTicketProductListViewParameter{
        .ProductType = ProductType(),
        .OnCountChanged = {this, [this](int64_t productId, int count) { m_presenter->SetCount(productId, count); }},
    });
    m_summary->OnSetup(TicketProductViewParameter{.ProductNameTextBuilder = SummaryName, .CoinCountTextBuilder = SummaryPrice});
    m_description->OnSetup(DescriptionViewParameter{DescriptionViewParameter::CreateTextBuilders(
        {"NOVEL_TEXT_PURCHASE_BUNDLE_GUIDE", "NOVEL_TEXT_BASIC_TICKET_GUIDE", "NOVEL_TEXT_PURCHASE_BUNDLE_GUIDE_SECOND",
            "NOVEL_TEXT_TICKET_PURCHASE_GUIDE_FIRST", "NOVEL_TEXT_TICKET_PURCHASE_GUIDE_SECOND"})});
    m_purchaseButton->OnClick(this, [this] { Run(OnClickPurchase()); });
}

void TicketPurchaseOnceScreen::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    if (auto const& content = m_presenter->State()->Content)
        Run(m_presenter->FetchOwnCoinCount());
    else if (!content.IsLoading())
        Run(FetchFirstAsync());
}

void TicketPurchaseOnceScreen::Render(TicketPurchaseOnceScreenState const& state)
{
    m_groups->Show(state.Content);
    SetBusy(state.Content.IsReloading() && !state.IsPurchasing);
    SetChanging(state.IsPurchasing);
    if (!state.Content)
        return;
    auto const& content = *state.Content;
    m_novelTitleText->SetText(content.NovelTitle.empty() ? "-" : content.NovelTitle);
    m_limit.CountText->SetText(GetString(LookOf(ProductType()).PurchaseLimit, content.Basket.MaxTicketCount()));
    m_productList->SetItems(content.Basket.Items());
    auto const summary = content.Basket.CalculateSummary();
    m_summary->SetProduct(ProductType(), summary);
    m_purchaseButton->SetInteractable(summary.IsAvailable);
}

Task<> TicketPurchaseOnceScreen::FetchFirstAsync()
{
    if (!co_await m_presenter->Fetch())
        LeaveUnloaded();
}

Task<> TicketPurchaseOnceScreen::OnClickPurchase()
{
    auto const content = *m_presenter->State()->Content;
    auto const summary = content.Basket.CalculateSummary();
    auto const question = TicketProductTexts::Question(content.NovelTitle, ProductType(), summary.TicketCount);
    if (co_await SellAsync(question, summary.CoinCount, [=, this] { return m_presenter->Purchase(content); }) != ErrorCode::OK)
        co_return;
    co_await ScreenUtility::UntilUncovered(&Service(), DestroyToken());
    co_await DialogPopupUtility::ShowNoticePopup(Service(), LocalKey("NOVEL_TEXT_TICKET_PURCHASE_COMPLETE"), DestroyToken());
}

}
