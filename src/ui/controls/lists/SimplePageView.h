#pragma once

#include "engine/lists/ViewsHolder.h"
#include "engine/tasks/Task.h"
#include "ui/UIBase.h"

namespace Corvelle::UI
{

class SimplePageAdapter;

// A strip of pages under a cover that stays until the pages are there.
class SimplePageViewBase : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    SimplePageAdapter& Adapter() const { return *m_adapter; }

protected:
    // Gives the strip its pages, turns to one without making those before it, and lifts the cover at the end of the frame.
    Task<> ShowPagesAsync(int count, int firstPage = 0);

    // With the normalized position and the page that is nearest to the middle.
    virtual void OnScrollPositionChanged(double position, int middlePage) = 0;

private:
    virtual void OnPageCreated(ViewsHolder&) = 0;
    virtual void OnPageBound(ViewsHolder&) = 0;

    Ref<SimplePageAdapter> m_adapter;
    Ref<SceneObject> m_loadingView;

    TRELLIS_DESCRIBE(SimplePageViewBase, m_adapter, m_loadingView);
};

// Every page is a list view of its own, which keeps its index.
template<class TListView>
class SimplePageView : public SimplePageViewBase
{
protected:
    // Once for each page, and each time it comes into view.
    virtual void OnCreateView(TListView&, int page) = 0;
    virtual void OnUpdateView(TListView&, int /*page*/) {}

private:
    void OnPageCreated(ViewsHolder& page) final { OnCreateView(*page.Root().Find<TListView>(), page.ItemIndex()); }
    void OnPageBound(ViewsHolder& page) final { OnUpdateView(*page.Root().Find<TListView>(), page.ItemIndex()); }
};

}
