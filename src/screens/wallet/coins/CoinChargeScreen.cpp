/*
 * Shows the coin products on sale and runs a purchase from tap to toast. The presenter holds the
 * state, the screen subscribes to it in OnShow, and Render redraws the whole content from each
 * state it receives. Taps on a product go back to the presenter, whose new balance returns through
 * the same subscription. When the screen was opened with a required amount, a balance that covers
 * it makes the screen leave.
 */
#include "app/services/CoinService.h"
#include "core/App.h"
#include "core/extensions/SceneNodeUtility.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/common/ScreenUtility.h"
#include "screens/common/content/OwnCoinButtonView.h"
#include "screens/common/navigation/TopBarScene.h"
#include "screens/wallet/coins/CoinChargeScreenParameter.h"
#include "screens/wallet/coins/CoinChargeScreenPresenter.h"
#include "screens/wallet/products/ProductItemView.h"
#include "ui/UIService.h"
#include "ui/kit/ViewGroups.h"

namespace Plumvine::Screens
{

// Sells coins. Opened for a purchase that lacked some, it tells how many, and leads back once they are there.
class CoinChargeScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    struct InsufficientCoinCountWidget
    {
        Ref<SceneObject> m_container;
        Ref<Text> m_requiredCoinCountText;
        Ref<Text> m_insufficientCoinCountText;

        TRELLIS_DESCRIBE(InsufficientCoinCountWidget, m_container, m_requiredCoinCountText, m_insufficientCoinCountText);
    };

    void OnShow() override;
    void Render(CoinChargeScreenState const&);
    void RenderProducts(List<CoinProductModel> const&);
    Task<> FetchProductsAsync();
    // Takes the product by value because the coroutine outlives the callback that starts it, and a
    // reference could dangle after the first suspension.
    Task<> OnClickProductItem(CoinProductModel);

    Ref<OwnCoinButtonView> m_ownCoinButton;
    InsufficientCoinCountWidget m_insufficientCoinCountWidget;
    Ref<ViewGroups> m_groups;
    Ref<SceneObject> m_productList;
    Ref<CoinProductItemView> m_productItemPrefab;
    Owned<CoinChargeScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(CoinChargeScreen, m_ownCoinButton, m_insufficientCoinCountWidget, m_groups, m_productList, m_productItemPrefab);
};

TRELLIS_COMPONENT(CoinChargeScreen);

void CoinChargeScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    // The names bind by position to the three fields of CoinChargeScreenParameter, so reordering
    // or adding fields there has to be matched here. The first one, IsOwnCoinButtonInteractable,
    // decides whether the coin button leads to the history.
    auto const& [leadsToHistory, required, insufficient] = ParameterAs<CoinChargeScreenParameter>();
    m_presenter = MakePresenter<CoinChargeScreenPresenter>(App::Get<Services::CoinService>(), required, insufficient);
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "USER_MENU_CHARGE_COIN"});
    m_ownCoinButton->OnSetup(
        OwnCoinButtonViewParameter{.ButtonType = leadsToHistory ? OwnCoinButtonType::History : OwnCoinButtonType::None});
}

void CoinChargeScreen::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    // Products are loaded once. On a later show only the balance is asked for again, as it may
    // have changed while another screen was in front.
    if (m_presenter->State()->IsFetched)
        Run(m_presenter->FetchOwnCoinCount());
    else
        Run(FetchProductsAsync());
}

void CoinChargeScreen::Render(CoinChargeScreenState const& state)
{
    SetChanging(state.IsPurchasing);
    m_groups->Show(state.IsFetched ? ViewGroup::Content : ViewGroup::Loading);

    auto const& shortfall = m_insufficientCoinCountWidget;
    // The presenter works the shortfall out anew with each balance, so this box disappears as soon
    // as enough coins are there.
    shortfall.m_container->SetActive(state.InsufficientCoinCount > 0);
    shortfall.m_requiredCoinCountText->SetText(GetString("COMMON_TEXT_COIN", state.RequiredCoinCount));
    shortfall.m_insufficientCoinCountText->SetText(GetString("USER_TEXT_TICKET_PURCHASE_UNABLE", state.InsufficientCoinCount));
    RenderProducts(state.Products);
}

void CoinChargeScreen::RenderProducts(List<CoinProductModel> const& products)
{
    Callback<CoinProductModel const&> const onClick{this, [this](auto const& product) { Run(OnClickProductItem(product)); }};
    SceneNodeUtility::SetChildItems(*m_productList, products.Count(), *m_productItemPrefab,
        [&](int index, auto& row) { row.OnSetup(CoinProductItemViewParameter{products[static_cast<size_t>(index)], onClick}); });
}

Task<> CoinChargeScreen::FetchProductsAsync()
{
    // Without products there is nothing to show, so a failed first load closes the screen.
    if (!co_await m_presenter->FetchProductItems())
        LeaveUnloaded();
}

Task<> CoinChargeScreen::OnClickProductItem(CoinProductModel product)
{
    auto const result = co_await m_presenter->Purchase(product);
    // The toast and the leave both wait here, so that neither happens while something still covers
    // this screen.
    co_await ScreenUtility::UntilUncovered(&Service(), DestroyToken());
    // An empty error gives no toast. That is what a second tap gets while a purchase is still
    // running.
    if (auto const message = result.IsOk() ? GetString("USER_TEXT_CHARGE_COIN_COMPLETE") : result.Error(); !message.empty())
        Service().ShowToast(message);
    // Asks the state, not the result. Opened without a required amount, the screen stays after a
    // purchase, because IsShortfallCovered needs RequiredCoinCount above 0.
    if (m_presenter->State()->IsShortfallCovered())
        Leave();
}

}
