#pragma once

#include "screens/wallet/products/ProductItemView.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

struct SharedTicketProductListViewParameter
{
    Callback<SharedTicketProductModel const&> OnClickItem;
};

class SharedTicketProductListView final : public UIBase
{
public:
    void SetProducts(List<SharedTicketProductModel> const&);

private:
    Ref<SharedTicketProductListItemView> m_itemPrefab;

    TRELLIS_DESCRIBE(SharedTicketProductListView, m_itemPrefab);
};

}
