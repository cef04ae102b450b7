#include "app/services/SharedTicketHistoryService.h"
#include "app/services/SharedTicketService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "models/account/ServerSettingModel.h"
#include "screens/common/navigation/TopBarScene.h"
#include "screens/wallet/history/SharedTicketHistoryListView.h"
#include "screens/wallet/history/SharedTicketHistoryScreenPresenter.h"
#include "screens/wallet/shared/OwnSharedTicketsView.h"
#include "ui/UIService.h"
#include "ui/controls/DropdownView.h"
#include "ui/kit/ViewGroups.h"

namespace Plumvine::Screens
{

namespace
{

// Both in the order of TicketCategory.
std::vector<std::string> FilterNames(UIService&)
{
    return {UIService::GetString("USER_TEXT_TICKET_PURCHASE_HISTORY_ALL"), UIService::GetString("USER_TEXT_TICKET_PURCHASE_HISTORY_FREE"),
        UIService::GetString("USER_TEXT_TICKET_PURCHASE_HISTORY_TICKET")};
}

constexpr auto failedKey = "USER_TEXT_TICKET_PURCHASE_HISTORY_FAILED";
constexpr std::array emptyKeys{"USER_TEXT_TICKET_PURCHASE_HISTORY_EMPTY", "USER_TEXT_TICKET_PURCHASE_HISTORY_FREE_EMPTY",
    "USER_TEXT_TICKET_PURCHASE_HISTORY_TICKET_EMPTY"};

}

// The shared tickets that the reader has, and how they came.
class SharedTicketHistoryScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    using State = SharedTicketHistoryScreenState;

    void OnShow() override;
    Task<> FetchAsync();
    void Render(State const&);
    void RenderHistories(State const&);

    Ref<ViewGroups> m_groups;
    Ref<OwnSharedTicketsView> m_ownSharedTickets;
    Ref<DropdownView> m_dropdown;
    Ref<SharedTicketHistoryListView> m_ticketHistoryList;
    Ref<EmptyDataView> m_noItemsGroup;
    Owned<SharedTicketHistoryScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(SharedTicketHistoryScreen, m_groups, m_ownSharedTickets, m_dropdown, m_ticketHistoryList, m_noItemsGroup);
};

TRELLIS_COMPONENT(SharedTicketHistoryScreen);

void SharedTicketHistoryScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    auto const setting = *App::Get<ServerSettingModel>();
    m_presenter = MakePresenter<SharedTicketHistoryScreenPresenter>(
        App::Get<Services::SharedTicketService>(), App::Get<Services::SharedTicketHistoryService>());

    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "USER_TEXT_TICKET_PURCHASE_HISTORY"});
    m_ownSharedTickets->OnSetup(OwnSharedTicketsViewParameter{
        setting.UseFreeTicket, setting.MaxFreeRentalTicketCount, {this, [this] { Run(m_presenter->Fetch()); }}});
    m_dropdown->OnSetup(DropdownViewParameter{
        .OptionsBuilder = FilterNames,
        .OnValueChanged = {this, [this](int index) { m_presenter->ChangeCategory(static_cast<TicketCategory>(index)); }},
    });
    m_ticketHistoryList->OnSetup(SharedTicketHistoryListViewParameter{
        .OnEndReached = {this, [this](Callback<> onCompleted) { m_presenter->FetchMore(std::move(onCompleted)); }},
    });
    m_noItemsGroup->OnSetup(EmptyDataViewParameter{EmptyDataIcon::QuestionMark});
}

void SharedTicketHistoryScreen::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    Run(FetchAsync());
}

Task<> SharedTicketHistoryScreen::FetchAsync()
{
    if (!co_await m_presenter->Fetch())
        LeaveUnloaded();
}

void SharedTicketHistoryScreen::Render(State const& state)
{
    // What is shown stays after a failure. A countdown that has just ended is not started again on the old tickets.
    if (state.Content && !state.Content.IsLoading())
    {
        m_groups->Show(ViewGroup::Content);
        m_ownSharedTickets->SetOwnSharedTickets(state.Content->OwnSharedTickets);
    }
    RenderHistories(state);
}

void SharedTicketHistoryScreen::RenderHistories(State const& state)
{
    auto const isEmpty = state.TicketHistories.empty();
    m_ticketHistoryList->Adapter().SetItems(state.TicketHistories);
    m_ticketHistoryList->Adapter().SetTopLoading(isEmpty && state.IsFetching);
    m_noItemsGroup->Node().SetActive(isEmpty && !state.IsFetching);
    m_noItemsGroup->SetTextBuilder(
        CreateTextBuilder(state.HasFailed ? failedKey : emptyKeys.at(static_cast<size_t>(state.TicketCategory))));
}

}
