#pragma once

#include "engine/objects/Signal.h"
#include "screens/wallet/tickets/TicketBasket.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

struct ModifiableTicketProductListViewParameter
{
    TicketProductType ProductType = TicketProductType::None;
    Callback<int64_t, int> OnCountChanged; // With the pack's id, and only for what the reader did.
};

class ModifiableTicketProductListItemView;

// The packs of one kind of ticket, each with the number of it that the reader wants.
class ModifiableTicketProductListView final : public UIBase
{
public:
    void SetItems(std::vector<ModifiableTicketProductListItem> const&);

private:
    Ref<ModifiableTicketProductListItemView> m_itemPrefab;

    TRELLIS_DESCRIBE(ModifiableTicketProductListView, m_itemPrefab);
};

}
