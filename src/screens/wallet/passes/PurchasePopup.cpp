#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/wallet/passes/PurchasePopupParameter.h"
#include "screens/wallet/passes/ShopProductGridItemView.h"
#include "ui/UIPopup.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

// Shows a pass once more before it is bought.
class PurchasePopup final : public UIPopup, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void OnClose() override { Service().ClosePopup(this); }

private:
    Ref<Button> m_backgroundButton;
    Ref<Text> m_titleText;
    Ref<ShopProductGridItemView> m_itemView;
    Ref<Text> m_productNameText;
    Ref<Text> m_messageText;
    Ref<AdvancedPopupButton> m_confirmButton;
    Ref<PopupButton> m_cancelButton;

    TRELLIS_DESCRIBE(
        PurchasePopup, m_backgroundButton, m_titleText, m_itemView, m_productNameText, m_messageText, m_confirmButton, m_cancelButton);
};

TRELLIS_COMPONENT(PurchasePopup);

void PurchasePopup::OnSetup(UIParameter const& parameter)
{
    UIPopup::OnSetup(parameter);
    auto const& [title, message, product, confirmButton] = ParameterAs<PurchasePopupParameter>();
    m_backgroundButton->OnClick(this, [this] { OnClose(); });
    m_titleText->SetText(title);
    m_itemView->OnSetup(ShopProductGridIViewParameter{});
    m_itemView->SetItem(product);
    auto const descriptionKey = product.GetDescLocalKey();
    m_productNameText->SetText(descriptionKey ? GetString(*descriptionKey) : "");
    m_messageText->SetText(message);
    m_confirmButton->OnSetup(confirmButton);
    m_cancelButton->OnSetup(PopupButtonParameter{.ButtonText = GetString("COMMON_TEXT_CANCEL")});
}

}
