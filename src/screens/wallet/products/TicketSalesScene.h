#pragma once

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
    // True when the reader agrees to the question and can pay. One who agrees but lacks coins is taken to the charge screen.
    Task<bool> ConfirmPurchaseAsync(LocalKey question, int price);
    Task<> TellPurchaseAsync();

    Ref<ViewGroups> m_groups;
    Ref<OwnCoinButtonView> m_ownCoinButton;

private:
    Task<bool> CanPayAsync(int price);

    bool m_isConfirming = false;

    TRELLIS_DESCRIBE(TicketSalesScene, m_groups, m_ownCoinButton);
};

}
