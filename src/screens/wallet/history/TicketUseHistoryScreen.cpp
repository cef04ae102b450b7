#include "app/services/TicketUseHistoryService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/common/navigation/TopBarScene.h"
#include "screens/wallet/history/TicketUseHistoryListView.h"
#include "screens/wallet/history/TicketUseHistoryScreenPresenter.h"
#include "ui/kit/ViewGroups.h"

namespace Plumvine::Screens
{

// Which ticket the reader spent on which episode.
class TicketUseHistoryScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override;
    void Render(TicketUseHistoryState const&);
    Task<> FetchAsync();

    Ref<ViewGroups> m_groups;
    Ref<TicketUseHistoryListView> m_ticketUseHistoryList;
    Owned<TicketUseHistoryScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(TicketUseHistoryScreen, m_groups, m_ticketUseHistoryList);
};

TRELLIS_COMPONENT(TicketUseHistoryScreen);

void TicketUseHistoryScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_presenter = MakePresenter<TicketUseHistoryScreenPresenter>(App::Get<Services::TicketUseHistoryService>());
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "NOVEL_TEXT_TICKET_USAGE_HISTORY"});
    m_ticketUseHistoryList->OnSetup(TicketUseHistoryListViewParameter{
        .OnEndReached = {this, [this](Callback<> onCompleted) { m_presenter->FetchMore(std::move(onCompleted)); }},
        .Empty = EmptyData{EmptyDataIcon::QuestionMark, "NOVEL_TEXT_TICKET_USAGE_HISTORY_EMPTY"},
    });
}

void TicketUseHistoryScreen::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    Run(FetchAsync());
}

void TicketUseHistoryScreen::Render(TicketUseHistoryState const& state)
{
    m_groups->Show(state.IsFetched ? ViewGroup::Content : ViewGroup::Loading);
    if (state.IsFetched)
        m_ticketUseHistoryList->Adapter().SetItems(state.TicketUseHistories);
}

Task<> TicketUseHistoryScreen::FetchAsync()
{
    if (!co_await m_presenter->Fetch())
        LeaveUnloaded();
}

}
