/*
 * Joins a list adapter to the callbacks and empty-data settings of a SimpleListViewParameter.
 * Setup stores the callbacks in members and connects the adapter once; the connected lambdas read
 * those members when they fire, so a later setup changes what they call without connecting again.
 * Item refreshes switch the empty-data view on and off, and a pull runs a task that hides the
 * indicator when it ends.
 */
#include "ui/controls/lists/SimpleListView.h"

#include "engine/base/Guards.h"
#include "engine/base/Log.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/lists/PullToRefresh.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(SimpleListViewBase);

void SimpleListViewBase::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const* const list = parameter.TryAs<SimpleListViewParameter>();
    if (!list)
    {
        Log::Error("{} was set up with something other than a SimpleListViewParameter", Node().Name());
        return;
    }
    m_onEndReached = list->OnEndReached;
    m_onPullToRefresh = list->OnPullToRefresh;
    // The handlers are connected before Init, so whatever Init raises can already reach them.
    // exchange returns the old flag, so a second setup keeps the connections of the first.
    if (!std::exchange(m_isConnected, true))
        ConnectAdapter();
    m_adapter->Init(list->ContentPadding);
    SetUpEmptyData(list->Empty);
}

void SimpleListViewBase::Setup_OnItemRefreshed(int, int newCount)
{
    m_emptyData->Node().SetActive(newCount < 1);
}

void SimpleListViewBase::ConnectAdapter()
{
    m_adapter->ViewCreated.Connect(this, [this](SimpleListItemViewBase& view) { OnViewCreated(view); });
    m_adapter->ViewUpdated.Connect(this, [this](SimpleListItemViewBase& view) { OnViewUpdated(view); });
    m_adapter->OnEndReached.Connect(this,
        [this](Callback<> const& onCompleted)
        {
            // With no handler nobody else would call the completion, so it is called at once.
            if (m_onEndReached)
                m_onEndReached(onCompleted);
            else
                onCompleted();
        });
    m_adapter->OnItemRefreshed.Connect(this,
        [this](int oldCount, int newCount)
        {
            if (m_showsEmptyData)
                Setup_OnItemRefreshed(oldCount, newCount);
        });
    if (auto const pull = m_adapter->Node().Find<PullToRefresh>())
    {
        pull->Refreshed.Connect(this, [this, pull](float sign) { Run(RefreshAsync(pull, sign)); });
        pull->SetEnabled(true);
    }
}

// Until the first items are given, nobody knows that there are none.
void SimpleListViewBase::SetUpEmptyData(std::optional<UI::EmptyData> const& data)
{
    // Leaving here keeps m_showsEmptyData false, and that flag keeps the refresh handler from
    // using a view that the layout lacks.
    if (!m_emptyData)
        return;
    m_showsEmptyData = data.has_value();
    m_emptyData->Node().SetActive(false);
    if (data)
        m_emptyData->OnSetup(
            EmptyDataViewParameter{data->Icon, EmptyDataViewParameter::CreateTextBuilder(data->LocalKey, data->LocalParameters)});
}

Task<> SimpleListViewBase::RefreshAsync(Ref<PullToRefresh> pull, float sign)
{
    // Runs however the coroutine ends, also when refresh throws or no handler is set.
    Finally const hide(
        [pull]
        {
            if (pull)
                pull->Hide();
        });
    // The local copy keeps the callable alive across the await, even if a new setup replaces the
    // member meanwhile. A sign of zero counts as bottom to top, like a negative one.
    if (auto const refresh = m_onPullToRefresh)
        co_await refresh(sign > 0 ? PullToRefreshDirection::TopToBottom : PullToRefreshDirection::BottomToTop, DestroyToken());
}

}
