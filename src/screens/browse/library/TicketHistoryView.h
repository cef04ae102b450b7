#pragma once

#include "screens/browse/library/TicketHistoryListView.h"
#include "ui/controls/Switch.h"

namespace Plumvine::Screens
{

class TicketHistoryViewPresenter;
struct TicketHistoryState;

struct TicketHistoryViewParameter
{
    Callback<> OnFailed; // There is nothing to show, since the first page could not be had.
};

// The library's page of the tickets that the reader got for single novels. Every Show starts it at its first page.
class TicketHistoryView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // Keeps rows and place, for a reader who comes back from a novel and may have used tickets there.
    void Reload();

private:
    void OnShow() override;
    void Render(TicketHistoryState const&);
    void OnFilterChanged(bool usableTicketOnly);
    Task<> FetchAsync(bool usableTicketOnly);
    Task<> OnClickItem(int64_t novelId);

    Ref<Toggle> m_usableTicketOnlyToggle;
    Ref<Switch> m_usableTicketOnlySwitch;
    Ref<TicketHistoryListView> m_ticketHistoryList;
    Ref<SceneObject> m_loading;
    Owned<TicketHistoryViewPresenter> m_presenter;

    TRELLIS_DESCRIBE(TicketHistoryView, m_usableTicketOnlyToggle, m_usableTicketOnlySwitch, m_ticketHistoryList, m_loading);
};

}
