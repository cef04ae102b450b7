#include "screens/browse/pages/NovelPageListView.h"

#include "engine/layout/ComponentRegistry.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelPageListView);

void NovelPageListView::OnSetup(UIParameter const& parameter)
{
    NovelListScrollContainer::OnSetup(parameter);
    auto const presenter = ParameterAs<SimpleListViewParameter>().Presenter.As<NovelPagePresenter>();
    m_onEndReached = {presenter.Get(), [presenter](Callback<> onCompleted) { presenter->FetchMore(std::move(onCompleted)); }};
    presenter->State().Subscribe(this, [this](auto const& state) { Render(state); });
}

// A page is loaded again whenever it is swiped into view. That mostly brings the same novels, whose rows need not be bound anew.
void NovelPageListView::Render(NovelPageState const& state)
{
    if (!state.IsInitialized)
        return;
    if (state.Items.empty() || !std::ranges::equal(state.Items, Adapter().Items()))
        Adapter().SetItems(state.Items);
    m_loading->SetActive(false);
}

}
