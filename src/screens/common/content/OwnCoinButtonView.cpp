#include "screens/common/content/OwnCoinButtonView.h"

#include "app/services/WalletService.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/text/Text.h"
#include "screens/wallet/coins/CoinChargeScreenParameter.h"
#include "screens/wallet/history/CoinHistoryScreenParameter.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(OwnCoinButtonView);

void OwnCoinButtonView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const type = ParameterAs<OwnCoinButtonViewParameter>().ButtonType;
    auto const hasAction = type != OwnCoinButtonType::None;
    m_button->SetInteractable(hasAction);
    m_button->SetOnClick(this, [this] { OnClick(); });
    for (auto* const graphic : std::initializer_list<Graphic*>{m_buttonActionText.Get(), m_arrowIcon.Get()})
    {
        graphic->Node().SetActive(hasAction);
        graphic->SetColour(StyleSheet::Colour(type == OwnCoinButtonType::Charge ? "accent" : "muted"));
    }
    if (hasAction)
        m_buttonActionText->SetKey(type == OwnCoinButtonType::Charge ? "USER_TEXT_CHARGE_COIN" : "USER_TEXT_COIN_HISTORY");
    OnLocalize();
    if (auto const wallets = App::Get<Services::WalletService>())
        wallets->Current()->Coins().Shown().Subscribe(this, [this](auto const& coins) { SetCoinCount(coins); });
}

void OwnCoinButtonView::OnLocalize()
{
    m_coinCountText->SetText(m_coinCount ? UIService::GetString("COMMON_TEXT_COIN", *m_coinCount) : "-");
}

void OwnCoinButtonView::SetCoinCount(std::optional<int64_t> coinCount)
{
    m_coinCount = coinCount;
    OnLocalize();
}

void OwnCoinButtonView::OnClick()
{
    auto const& settings = ParameterAs<OwnCoinButtonViewParameter>();
    if (settings.ButtonType == OwnCoinButtonType::History)
        Service().ShowSceneUI<CoinHistoryScreen>();
    else
        Service().ShowSceneUI<CoinChargeScreen>({.IsOwnCoinButtonInteractable = settings.IsOwnCoinButtonInteractable});
}

}
