#include "screens/wallet/shared/SharedTicketProductListView.h"

#include "core/extensions/SceneNodeUtility.h"
#include "engine/layout/ComponentRegistry.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(SharedTicketProductListView);

void SharedTicketProductListView::SetProducts(List<SharedTicketProductModel> const& products)
{
    auto const& onClick = ParameterAs<SharedTicketProductListViewParameter>().OnClickItem;
    SceneNodeUtility::SetChildItems(Node(), products.Count(), *m_itemPrefab, [&](int index, auto& row)
        { row.OnSetup(SharedTicketProductListItemViewParameter{products[static_cast<size_t>(index)], onClick}); });
}

}
