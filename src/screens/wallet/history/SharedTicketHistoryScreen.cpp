#include "app/services/SharedTicketHistoryService.h"
#include "app/services/SharedTicketService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "models/account/ServerSettingModel.h"
#include "screens/common/navigation/TopBarScene.h"
#include "screens/wallet/history/SharedTicketHistoryListView.h"
#include "screens/wallet/history/SharedTicketHistoryScreenPresenter.h"
#include "screens/wallet/shared/OwnSharedTicketsPresenter.h"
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

constexpr std::array emptyKeys{"USER_TEXT_TICKET_PURCHASE_HISTORY_EMPTY", "USER_TEXT_TICKET_PURCHASE_HISTORY_FREE_EMPTY",
    "USER_TEXT_TICKET_PURCHASE_HISTORY_TICKET_EMPTY"};

}

// The shared tickets that the reader has, and how they came.
class SharedTicketHistoryScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override;
    void Render(OwnSharedTicketsState const&);
    void Render(SharedTicketHistoryScreenState const&);
    Task<> FetchAsync();

    Ref<ViewGroups> m_groups;
    Ref<OwnSharedTicketsView> m_ownSharedTickets;
    Ref<DropdownView> m_dropdown;
    Ref<SharedTicketHistoryListView> m_ticketHistoryList;
    Ref<EmptyDataView> m_noItemsGroup;
    Ref<EmptyDataView> m_errorGroup;
    Owned<OwnSharedTicketsPresenter> m_ticketsPresenter;
    Owned<SharedTicketHistoryScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(
        SharedTicketHistoryScreen, m_groups, m_ownSharedTickets, m_dropdown, m_ticketHistoryList, m_noItemsGroup, m_errorGroup);
};

TRELLIS_COMPONENT(SharedTicketHistoryScreen);

void SharedTicketHistoryScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    auto const setting = *App::Get<ServerSettingModel>();
    m_ticketsPresenter = MakePresenter<OwnSharedTicketsPresenter>(App::Get<Services::SharedTicketService>());
    m_presenter = MakePresenter<SharedTicketHistoryScreenPresenter>(App::Get<Services::SharedTicketHistoryService>());

    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "USER_TEXT_TICKET_PURCHASE_HISTORY"});
    m_ownSharedTickets->OnSetup(
        OwnSharedTicketsViewParameter{setting.UseFreeTicket, setting.MaxFreeRentalTicketCount, {this, [this] { Run(FetchAsync()); }}});
    m_dropdown->OnSetup(DropdownViewParameter{
        .OptionsBuilder = FilterNames,
        .OnValueChanged = {this, [this](int index) { m_presenter->ChangeCategory(static_cast<TicketCategory>(index)); }},
    });
    m_ticketHistoryList->OnSetup(SimpleListViewParameter{
        .OnEndReached = {this, [this](Callback<> onCompleted) { m_presenter->FetchMore(std::move(onCompleted)); }},
    });
    m_noItemsGroup->OnSetup(EmptyDataViewParameter{EmptyDataIcon::QuestionMark});
    m_errorGroup->OnSetup(
        EmptyDataViewParameter{EmptyDataIcon::QuestionMark, CreateTextBuilder("USER_TEXT_TICKET_PURCHASE_HISTORY_FAILED")});
}

void SharedTicketHistoryScreen::OnShow()
{
    m_ticketsPresenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    Run(FetchAsync());
}

void SharedTicketHistoryScreen::Render(OwnSharedTicketsState const& state)
{
    if (state.OwnSharedTickets)
        m_groups->Show(state.HasError ? ViewGroup::Failed : ViewGroup::Content);
    else
        m_groups->Show(state.IsFetching ? ViewGroup::Loading : ViewGroup::Empty);
    if (state.IsFetched())
        m_ownSharedTickets->SetOwnSharedTickets(state.OwnSharedTickets);
}

void SharedTicketHistoryScreen::Render(SharedTicketHistoryScreenState const& state)
{
    auto const isEmpty = state.TicketHistories.empty();
    m_ticketHistoryList->Adapter().SetItems(state.TicketHistories);
    m_ticketHistoryList->Adapter().SetTopLoading(isEmpty && state.IsFetching);
    m_noItemsGroup->Node().SetActive(isEmpty && !state.IsFetching);
    m_noItemsGroup->SetTextBuilder(CreateTextBuilder(emptyKeys.at(static_cast<size_t>(state.TicketCategory))));
}

Task<> SharedTicketHistoryScreen::FetchAsync()
{
    if (co_await m_ticketsPresenter->FetchAsync())
        m_presenter->Fetch();
}

}
