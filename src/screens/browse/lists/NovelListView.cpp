/*
 * Connects a BaseViewPresenter to a header, optional tabs and one of two containers. States flow
 * from the presenter through FetchView into the container in use, and the end of a scrolling list
 * flows back as FetchMore. Setup loads nothing by itself: the owner has to call FetchAsync.
 */
#include "screens/browse/lists/NovelListView.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Combinators.h"
#include "screens/browse/lists/BaseViewPresenter.h"
#include "screens/browse/lists/NovelListFixedContainer.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelListView);
TRELLIS_COMPONENT(NovelBasicVerticalListView);
TRELLIS_COMPONENT(NovelRecentlyPublishedHorizontalListView);
TRELLIS_COMPONENT(NovelRecentlyReadHorizontalListView);
TRELLIS_COMPONENT(NovelListAdapter);
TRELLIS_COMPONENT(NovelListScrollContainer);

NovelListView::NovelListView() = default;
NovelListView::~NovelListView() = default;

void NovelListView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    // A copy, because the presenter and the end handler are added below for the containers and
    // rows alone.
    auto list = ParameterAs<NovelListViewParameter>();
    if (m_loading)
        m_loading->SetActive(true);
    // Comes first, since the containers are given this presenter.
    OnSetup_Presenter(list);
    OnSetup_TabViewWidget(list.TabViewParam);
    m_topViewWidget->OnSetup(list.ListTopViewWidgetParam);

    list.Presenter = m_presenter;
    list.OnEndReached = {this, [this](Callback<> onCompleted) { m_presenter->FetchMore(std::move(onCompleted)); }};
    OnSetup_ListContainer(list);
}

Task<bool> NovelListView::FetchAsync()
{
    return SuppressCancellation(m_presenter->Fetch());
}

bool NovelListView::HasInitializationFailed() const
{
    return m_presenter->HasInitializationFailed();
}

void NovelListView::SetTitle(std::string_view title)
{
    m_topViewWidget->UpdateUI_Title(title);
}

void NovelListView::FetchView(NovelList const& novels, bool isCompleteLoading, bool isLoading, bool isFetchingMore)
{
    // An owner that passes its own novels must therefore pass true here, or nothing is shown.
    if (!isCompleteLoading)
        return;
    if (!ParameterAs<NovelListViewParameter>().Empty)
        Node().SetActive(!novels.empty());

    if (m_scrollType == ListScrollType::None)
    {
        if (m_fixedContainer)
            m_fixedContainer->FetchView(novels);
    }
    else if (m_scrollContainer)
    {
        m_topViewWidget->FetchView(novels.Count());
        m_scrollContainer->Adapter().SetItems(novels);
        m_scrollContainer->Adapter().SetBottomLoading(isLoading || isFetchingMore);
    }
    if (m_loading)
        m_loading->SetActive(false);
}

void NovelListView::OnSetup_Presenter(NovelListViewParameter const& parameter)
{
    m_presenter = MakePresenter<BaseViewPresenter>(&Service(), parameter.OnFetchAsync);
    m_presenter->State().Subscribe(this,
        [this](auto const& state)
        {
            FetchView(state.Novels, state.IsCompleteLoading, state.IsLoading, state.IsFetchingMore);
            // FetchView skips a failed state and so leaves the loading sign on. After a failed
            // first page this turns it off; a retry without rows turns it on again, while one with
            // rows leaves it off.
            if (m_loading && state.HasError)
                m_loading->SetActive(state.IsLoading && state.Novels.empty());
        });
}

// Taken by value so that an override can put in its own click handler first, as the ranking list
// does.
void NovelListView::OnSetup_TabViewWidget(NovelTabViewParameter parameter)
{
    if (m_tabViewWidget)
        m_tabViewWidget->OnSetup(std::move(parameter));
}

void NovelListView::OnSetup_ListContainer(NovelListViewParameter const& parameter)
{
    m_scrollType = parameter.ScrollType;
    // The container that is not in use is switched off and never set up. For ListScrollType::None
    // the fixed rows are built and the scroll container gets no parameter.
    auto const use = [&](Ref<UIBase> const& container, bool isUsed)
    {
        if (container)
            container->Node().SetActive(isUsed);
        if (container && isUsed)
            container->OnSetup(parameter);
    };
    use(m_fixedContainer, m_scrollType == ListScrollType::None);
    use(m_scrollContainer, m_scrollType != ListScrollType::None);
}

}
