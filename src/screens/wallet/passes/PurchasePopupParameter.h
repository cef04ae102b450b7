#pragma once

#include "models/wallet/ShopProductModel.h"
#include "ui/dialogs/PopupButton.h"

namespace Plumvine::Screens
{

struct PurchasePopupParameter
{
    std::string TitleText;
    std::string MessageText;
    ShopProductModel Product;
    AdvancedPopupButtonParameter ConfirmButtonParam;
};

UI_VIEW(PurchasePopup, PurchasePopupParameter, "UI/Popup/PurchasePopup");

}
