#pragma once

#include "screens/browse/lists/NovelListScrollContainer.h"
#include "screens/browse/lists/NovelListViewParameter.h"

namespace Plumvine::Screens
{

class BaseViewPresenter;
class NovelListFixedContainer;

// A header, perhaps tabs, and the novels of one source of pages, in a fixed number of rows or in a list that asks for more at its end.
// Unless its parameter has an empty state, the whole view hides while there are no novels.
class NovelListView : public UIBase
{
public:
    NovelListView();
    ~NovelListView() override;

    void OnSetup(UIParameter const&) override;

    // The first page. True when the fetch was cancelled.
    Task<bool> FetchAsync();

    // No load has brought anything to show, and none is under way.
    bool HasInitializationFailed() const;

    // As it stands. A blank title hides the header.
    void SetTitle(std::string_view);

    // Renders a state of the presenter, or the novels that the owner has for a list without a source.
    virtual void FetchView(NovelList const& novels, bool isCompleteLoading, bool isLoading, bool isFetchingMore);

protected:
    virtual void OnSetup_Presenter(NovelListViewParameter const&);
    virtual void OnSetup_TabViewWidget(NovelTabViewParameter);
    virtual void OnSetup_ListContainer(NovelListViewParameter const&);

    Owned<BaseViewPresenter> m_presenter;

private:
    Ref<ListTopViewWidget> m_topViewWidget;
    OptionalRef<NovelTabViewWidget> m_tabViewWidget;
    OptionalRef<NovelListFixedContainer> m_fixedContainer;
    OptionalRef<NovelListScrollContainer> m_scrollContainer;
    OptionalRef<SceneObject> m_loading;

    ListScrollType m_scrollType = ListScrollType::None;

    TRELLIS_DESCRIBE(NovelListView, m_topViewWidget, m_tabViewWidget, m_fixedContainer, m_scrollContainer, m_loading);
};

// These three differ in their layouts alone.
UI_VIEW(NovelBasicVerticalListView, NovelListViewParameter, "Screens/Main/Lists/NovelBasicVerticalListView");

class NovelBasicVerticalListView final : public NovelListView
{
};

class NovelRecentlyPublishedHorizontalListView final : public NovelListView
{
};

class NovelRecentlyReadHorizontalListView final : public NovelListView
{
};

}
