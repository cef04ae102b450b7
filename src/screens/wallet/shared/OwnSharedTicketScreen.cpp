#include "app/services/SharedTicketService.h"
#include "app/services/WalletService.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "models/account/ServerSettingModel.h"
#include "screens/common/content/DescriptionView.h"
#include "screens/common/navigation/TopBarScene.h"
#include "screens/wallet/history/SharedTicketHistoryScreenParameter.h"
#include "screens/wallet/history/TicketUseHistoryScreenParameter.h"
#include "screens/wallet/shared/OwnSharedTicketScreenParameter.h"
#include "screens/wallet/shared/OwnSharedTicketsPresenter.h"
#include "screens/wallet/shared/OwnSharedTicketsView.h"
#include "screens/wallet/shared/SharedTicketPurchaseScreenParameter.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

// The reader's shared tickets, and the ways to buying them and to their histories.
class OwnSharedTicketScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    struct TextButtonWidget
    {
        Ref<Button> m_button;
        Ref<Text> m_text;

        void Setup(Object* owner, std::function<void()> onClick, std::string const& localKey) const
        {
            m_button->OnClick(owner, std::move(onClick));
            m_text->SetKey(localKey);
        }

        TRELLIS_DESCRIBE(TextButtonWidget, m_button, m_text);
    };

    void OnShow() override;
    void Render(OwnSharedTicketScreenState const&);

    Ref<OwnSharedTicketsView> m_ownSharedTickets;
    Ref<SceneObject> m_loading;
    TextButtonWidget m_ticketPurchaseButton;
    TextButtonWidget m_ticketHistoryButton;
    TextButtonWidget m_ticketUseHistoryButton;
    Ref<SceneObject> m_descriptionContainer;
    Ref<DescriptionView> m_description;
    Owned<OwnSharedTicketScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(OwnSharedTicketScreen, m_ownSharedTickets, m_loading, m_ticketPurchaseButton, m_ticketHistoryButton,
        m_ticketUseHistoryButton, m_descriptionContainer, m_description);
};

TRELLIS_COMPONENT(OwnSharedTicketScreen);

void OwnSharedTicketScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    auto const setting = *App::Get<ServerSettingModel>();
    m_presenter
        = MakePresenter<OwnSharedTicketScreenPresenter>(App::Get<Services::SharedTicketService>(), App::Get<Services::WalletService>());
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "USER_TEXT_TICKET"});
    m_ownSharedTickets->OnSetup(OwnSharedTicketsViewParameter{
        setting.UseFreeTicket, setting.MaxFreeRentalTicketCount, {this, [this] { Run(m_presenter->Fetch()); }}});
    m_ticketPurchaseButton.Setup(this, [this] { Service().ShowSceneUI<SharedTicketPurchaseScreen>(); }, "NOVEL_TEXT_TICKET_PURCHASE");
    m_ticketHistoryButton.Setup(this, [this] { Service().ShowSceneUI<SharedTicketHistoryScreen>(); }, "USER_TEXT_TICKET_PURCHASE_HISTORY");
    m_ticketUseHistoryButton.Setup(this, [this] { Service().ShowSceneUI<TicketUseHistoryScreen>(); }, "NOVEL_TEXT_TICKET_USAGE_HISTORY");
    m_description->OnSetup(DescriptionViewParameter{DescriptionViewParameter::CreateTextBuilders(
        {"USER_TEXT_FREE_TICKET_GUIDE1", "USER_TEXT_FREE_TICKET_GUIDE2", "USER_TEXT_FREE_TICKET_GUIDE3"})});
    m_descriptionContainer->SetActive(setting.UseFreeTicket);
}

void OwnSharedTicketScreen::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    Run(m_presenter->Fetch());
}

void OwnSharedTicketScreen::Render(OwnSharedTicketScreenState const& state)
{
    if (state.Content.Phase() != LoadPhase::NotFetched)
        m_loading->SetActive(false);
    // A countdown that has just ended is not started again on the old tickets.
    if (state.Content && !state.Content.IsLoading())
        m_ownSharedTickets->SetOwnSharedTickets(state.Content->OwnSharedTickets);
}

}
