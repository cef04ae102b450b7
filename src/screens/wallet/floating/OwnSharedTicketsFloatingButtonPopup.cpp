/*
 * Hosts the floating ticket button and feeds it with the tickets of the signed-in account. OnSetup
 * decides from the server settings whether the button is used at all, and only then creates the
 * presenter and sets up the view. Each show fetches the tickets, and so does the view's own
 * callback when a free ticket has refilled. The results come back through the state subscription
 * into Render.
 */
#include "app/OwnSharedTicketsFloatingButtonVisibleHandler.h"
#include "app/services/AccountService.h"
#include "app/services/SharedTicketService.h"
#include "app/services/WalletService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "models/account/ServerSettingModel.h"
#include "screens/wallet/floating/OwnSharedTicketsFloatingButtonView.h"
#include "screens/wallet/shared/OwnSharedTicketsPresenter.h"
#include "ui/UIPopup.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

// Holds the floating button for as long as one account is signed in. It stays empty unless the server gives out free shared tickets.
class OwnSharedTicketsFloatingButtonPopup final : public UIPopup, public IUIControlHandler, public IFloatingButtonPopup
{
public:
    void OnSetup(UIParameter const&) override;
    bool CanHandleClose() const override { return false; }
    void SetOffset(Vec2 offset) override { m_ownSharedTicketsFloatingButton->Node().SetAnchoredPosition(offset); }
    float TopEdge() const override;

private:
    void OnShow() override;
    void Render(OwnSharedTicketsFloatingButtonPopupState const&);

    Ref<OwnSharedTicketsFloatingButtonView> m_ownSharedTicketsFloatingButton;
    Owned<OwnSharedTicketsFloatingButtonPopupPresenter> m_presenter;

    TRELLIS_DESCRIBE(OwnSharedTicketsFloatingButtonPopup, m_ownSharedTicketsFloatingButton);
};

TRELLIS_COMPONENT(OwnSharedTicketsFloatingButtonPopup);

void OwnSharedTicketsFloatingButtonPopup::OnSetup(UIParameter const& parameter)
{
    UIPopup::OnSetup(parameter);
    // The popup closes itself on an account change, so its presenter and the settings read below
    // never serve a second account.
    App::Get<Services::AccountService>()->AccountChanged.Connect(this, [this] { Service().ClosePopup(this); });

    auto const setting = *App::Get<ServerSettingModel>();
    auto const isSharedTicketAvailable = setting.TicketUseMethod == TicketUseMethod::General && setting.UseFreeTicket;
    // When this is false, the button is hidden and neither the presenter nor the view is set up,
    // so later code has to allow for a null m_presenter.
    m_ownSharedTicketsFloatingButton->Node().SetActive(isSharedTicketAvailable);
    if (!isSharedTicketAvailable)
        return;
    m_presenter = MakePresenter<OwnSharedTicketsFloatingButtonPopupPresenter>(
        App::Get<Services::SharedTicketService>(), App::Get<Services::WalletService>());
    m_ownSharedTicketsFloatingButton->OnSetup(OwnSharedTicketsFloatingButtonViewParameter{
        setting.MaxFreeRentalTicketCount, setting.FreeRentalTicketRefillTime, {this, [this] { Run(m_presenter->Fetch()); }}});
}

float OwnSharedTicketsFloatingButtonPopup::TopEdge() const
{
    auto const& button = m_ownSharedTicketsFloatingButton->Node();
    // A hidden button takes up no room and yields 0. Otherwise a button at Y 120 with a height of
    // 80 yields 200.
    return button.IsActiveInHierarchy() ? button.AnchoredPosition().Y + button.Size().Y : 0;
}

void OwnSharedTicketsFloatingButtonPopup::OnShow()
{
    // Null when OnSetup found that shared tickets are not available.
    if (!m_presenter)
        return;
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    Run(m_presenter->Fetch());
}

void OwnSharedTicketsFloatingButtonPopup::Render(OwnSharedTicketsFloatingButtonPopupState const& state)
{
    // During a load nothing is passed on, so the button keeps its last counts. A load that ends
    // without content passes none, which the view shows as dashes.
    if (!state.Content.IsLoading())
        m_ownSharedTicketsFloatingButton->SetOwnSharedTickets(
            state.Content ? std::optional(state.Content->OwnSharedTickets) : std::nullopt);
}

}
