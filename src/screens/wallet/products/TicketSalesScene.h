#pragma once

#include "foundation/enums/ErrorCode.h"
#include "screens/common/content/OwnCoinButtonView.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/kit/ViewGroups.h"

namespace Plumvine::Screens
{

// A scene that sells tickets for coins.
class TicketSalesScene : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

protected:
    // Buys once the reader agrees to the question, and ends as cancelled otherwise. Whoever lacks coins is taken to the charge screen.
    Task<ErrorCode> SellAsync(LocalKey question, int price, std::function<Task<ErrorCode>()> purchase);
    Task<> TellPurchaseAsync();

    Ref<ViewGroups> m_groups;
    Ref<OwnCoinButtonView> m_ownCoinButton;

private:
    bool m_isSelling = false;

    TRELLIS_DESCRIBE(TicketSalesScene, m_groups, m_ownCoinButton);
};

}
