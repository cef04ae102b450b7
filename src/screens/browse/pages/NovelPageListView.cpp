#include "screens/browse/pages/NovelPageListView.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/tween/Tween.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelPageListView);

void NovelPageListView::OnSetup(UIParameter const& parameter)
{
    NovelListScrollContainer::OnSetup(parameter);
    auto const presenter = ParameterAs<SimpleListViewParameter>().Presenter.As<NovelPagePresenter>();
    m_onEndReached = {presenter.Get(), [presenter](Callback<> onCompleted) { presenter->FetchMore(std::move(onCompleted)); }};
    presenter->State().Subscribe(this,
        [this](auto const& state)
        {
            if (state.IsInitialized)
                SetView(state.Items);
        });
}

// A page is loaded again whenever it is swiped into view. That mostly brings the same novels, whose rows need not be bound anew.
void NovelPageListView::SetView(List<Shared<ContentNovelModel>> const& items)
{
    if (m_loading->IsActive() && Node().IsActiveInHierarchy())
        Unroll();
    if (items.empty() || !std::ranges::equal(items, Adapter().Items()))
        Adapter().SetItems(items);
    m_loading->SetActive(false);
}

// Making a screenful of rows takes longer than a frame of a swipe may. A list that grows downwards makes them one by one.
void NovelPageListView::Unroll()
{
    constexpr float seconds = 0.12f;
    auto const fill = [this](float share) { m_adapter->Node().SetAnchors({0, 1 - share}, {1, 1}); };
    fill(0);
    Run(Tween::Value(0.0f, 1.0f, seconds, fill).Play(this));
}

}
