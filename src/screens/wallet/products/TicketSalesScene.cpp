#include "screens/wallet/products/TicketSalesScene.h"

#include "app/services/CoinService.h"
#include "core/App.h"
#include "engine/base/Guards.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/common/ScreenUtility.h"
#include "screens/wallet/coins/CoinChargeScreenParameter.h"
#include "ui/UIService.h"
#include "ui/dialogs/DialogPopupUtility.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(TicketSalesScene);

void TicketSalesScene::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "NOVEL_TEXT_TICKET_PURCHASE"});
    m_ownCoinButton->OnSetup(OwnCoinButtonViewParameter{.ButtonType = OwnCoinButtonType::Charge});
}

Task<bool> TicketSalesScene::ConfirmPurchaseAsync(LocalKey question, int price)
{
    if (m_isConfirming)
        co_return false;
    auto const confirming = Hold(m_isConfirming);
    auto const answer = co_await DialogPopupUtility::ShowConfirmPopup(Service(), question, WhileShown()->DestroyToken());
    co_return answer == ConfirmPopupResult::Ok&& co_await ShowBusy(CanPayAsync(price));
}

Task<bool> TicketSalesScene::CanPayAsync(int price)
{
    auto const token = WhileShown()->DestroyToken();
    auto const coins = App::Get<Services::CoinService>();
    auto const balance = co_await coins->ReadCoinsFor(price);
    token.ThrowIfCancelled();
    if (!balance.IsOk() || balance.Value() >= price || coins->HasUnclearPayment())
        co_return balance.IsOk();
    Service().ShowSceneUI<CoinChargeScreen>(
        {.IsOwnCoinButtonInteractable = false, .RequiredCoinCount = price, .InsufficientCoinCount = price - balance.Value()});
    co_return false;
}

Task<> TicketSalesScene::TellPurchaseAsync()
{
    co_await ScreenUtility::UntilUncovered(&Service(), DestroyToken());
    Service().ShowToast(GetString("NOVEL_TEXT_TICKET_PURCHASE_COMPLETE"));
}

}
