#include "screens/wallet/products/TicketSalesScene.h"

#include "engine/base/Guards.h"
#include "engine/layout/ComponentRegistry.h"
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

Task<bool> TicketSalesScene::ConfirmPurchaseAsync(LocalKey question, int price, int64_t balance)
{
    if (m_isConfirming)
        co_return false;
    auto const confirming = Hold(m_isConfirming);
    if (co_await DialogPopupUtility::ShowConfirmPopup(Service(), question, WhileShown()->DestroyToken()) != ConfirmPopupResult::Ok)
        co_return false;
    if (balance >= price)
        co_return true;
    Service().ShowSceneUI<CoinChargeScreen>(
        {.IsOwnCoinButtonInteractable = false, .RequiredCoinCount = price, .InsufficientCoinCount = price - balance});
    co_return false;
}

}
