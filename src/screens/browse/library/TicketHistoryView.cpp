#include "screens/browse/library/TicketHistoryView.h"

#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/browse/library/TicketHistoryViewPresenter.h"
#include "screens/reading/novel/ContentNovelScreenParameter.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(TicketHistoryView);

void TicketHistoryView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_presenter = MakePresenter<TicketHistoryViewPresenter>(App::Get<Services::TicketHistoryService>());
    m_usableTicketOnlyToggle->ValueChanged.Connect(this, [this](bool isOn) { OnFilterChanged(isOn); });
    m_ticketHistoryList->OnSetup(TicketHistoryListViewParameter{
        {
            .OnEndReached = {this, [this](Callback<> onCompleted) { m_presenter->FetchMore(std::move(onCompleted)); }},
            .Empty = EmptyData{EmptyDataIcon::QuestionMark},
        },
        {this, [this](auto const& record) { Run(Service().CurrentScene()->ShowBusy(OnClickItem(record.NovelId))); }},
    });
    m_presenter->State().Subscribe(this, [this](auto const& state) { Render(state); });
}

void TicketHistoryView::OnShow()
{
    OnFilterChanged(m_usableTicketOnlyToggle->IsOn());
}

void TicketHistoryView::Reload()
{
    Run(m_presenter->Reload());
}

void TicketHistoryView::Render(TicketHistoryState const& state)
{
    m_loading->SetActive(state.IsLoading);
    if (state.IsLoading)
        return;

    // After a change of the filter that failed, this puts the toggle back.
    m_usableTicketOnlyToggle->SetOnWithoutNotify(state.UsableTicketOnly);
    m_usableTicketOnlySwitch->SetOn(state.UsableTicketOnly, Node().IsActiveInHierarchy());
    if (!state.TicketHistories)
        return;
    m_ticketHistoryList->EmptyData()->SetTextBuilder(EmptyDataViewParameter::CreateTextBuilder(
        state.UsableTicketOnly ? "LIBRARY_TEXT_TICKET_STORAGE_HISTORY_USABLE_EMPTY" : "LIBRARY_TEXT_TICKET_STORAGE_HISTORY_EMPTY"));
    m_ticketHistoryList->Adapter().SetItems(*state.TicketHistories);
}

void TicketHistoryView::OnFilterChanged(bool usableTicketOnly)
{
    m_usableTicketOnlySwitch->SetOn(usableTicketOnly);
    Run(FetchAsync(usableTicketOnly));
}

Task<> TicketHistoryView::FetchAsync(bool usableTicketOnly)
{
    if (co_await m_presenter->Fetch(usableTicketOnly))
        m_ticketHistoryList->Adapter().SetNormalizedPosition(1);
    else if (auto const& state = m_presenter->State().Value(); !state.TicketHistories && !state.IsLoading)
        ParameterAs<TicketHistoryViewParameter>().OnFailed();
}

// A reader who has gone on meanwhile is not taken to the novel.
Task<> TicketHistoryView::OnClickItem(int64_t novelId)
{
    auto const novel = co_await App::Get<Services::ContentService>()->GetContentNovel(novelId, false);
    if (novel.IsOk() && !IsDestroyed() && Node().IsActiveInHierarchy())
        Service().ShowSceneUI<ContentNovelScreen>({novel.Value()});
}

}
