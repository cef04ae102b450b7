#include "screens/wallet/passes/ShopProductGridItemView.h"

#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/controls/ControlState.h"
#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "foundation/assets/IAssetMgrExtensions.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ShopProductGridItemView);

std::string NameOf(ShopProductModel const& product)
{
    auto const key = product.GetNameLocalKey();
    return key ? UIService::GetString(*key) : "-";
}

void ShopProductGridItemView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_button->OnClick(this, [this] { ParameterAs<ShopProductGridIViewParameter>().OnClick(m_item); });
}

void ShopProductGridItemView::SetItem(ShopProductModel const& product, std::optional<int64_t> ownCoin)
{
    using namespace AssetManagement;
    m_item = product;
    m_productNameText->SetText(NameOf(product));
    m_priceText->SetText(UIService::GetString("COMMON_TEXT_COIN", product.Price));
    ShowState(m_priceText->Node(), ControlState::Error, ownCoin && *ownCoin < product.Price);

    auto const spriteName = product.GetSpriteName();
    m_productImage->SetEnabled(spriteName.has_value());
    if (!spriteName || std::exchange(m_spriteName, spriteName) == spriteName)
        return;
    m_productImage->SetSprite(nullptr);
    Run(IAssetMgrExtensions::SetSpriteAsync(App::Get<IAssetMgr>(), m_productImage, "Shop/" + *spriteName));
}

}
