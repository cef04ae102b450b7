#pragma once

#include "engine/objects/Signal.h"
#include "screens/wallet/products/ProductItemView.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

class DescriptionView;

struct TicketProductListViewParameter
{
    TicketProductType ProductType = TicketProductType::None;
    Callback<> OnClickPurchaseOnce;
    Callback<TicketProductModel const&> OnClickItem;
};

UI_VIEW(TicketProductListView, TicketProductListViewParameter, "Screens/Ticket/TicketProductListView");

// The packs of one kind of ticket, and the way to buying an exact number.
class TicketProductListView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void SetProducts(List<TicketProductModel> const&);
    void SetActivePurchaseOnceButton(bool isActive);

private:
    Ref<SceneObject> m_itemsContainer;
    Ref<TicketProductListItemView> m_itemPrefab;
    Ref<Button> m_purchaseOnceButton;
    Ref<Text> m_purchaseOnceText;
    Ref<DescriptionView> m_description;

    TRELLIS_DESCRIBE(TicketProductListView, m_itemsContainer, m_itemPrefab, m_purchaseOnceButton, m_purchaseOnceText, m_description);
};

}
