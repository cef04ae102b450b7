/*
 * Declares the novel list as a view over an adapter of its own. The adapter owns the top part with
 * the guide and header, and the view passes header updates to it and fades the background patterns
 * as the guide scrolls away.
 */
#pragma once

#include "models/workshop/WorkshopNovelModel.h"
#include "ui/controls/lists/SimpleListView.h"
#include "workshop/novels/common/WorkshopListItemView.h"

namespace Plumvine::Workshop
{

class WorkshopListTop;

// The specialization must be declared before anything instantiates UpdateUI for novels; otherwise
// the general version could be used in some sources.
template<>
void WorkshopListItemView<WorkshopNovelModel>::UpdateUI();

using WorkshopNovelListItemView = WorkshopListItemView<WorkshopNovelModel>;
using WorkshopNovelListViewParameter = WorkshopListViewParameter<WorkshopNovelModel>;
using WorkshopNovelListItemViewParameter = WorkshopNovelListViewParameter;

// The author's novels below a guide and the header.
class WorkshopNovelListAdapter final : public SimpleListAdapter<Shared<WorkshopNovelModel>, WorkshopNovelListItemView>
{
public:
    static constexpr int HIDE_GUIDE_COUNT = 5;

    void SetListHeader(Callback<> onCreate, Callback<> onProOption);

    // Shows the guide while there are few novels.
    void UpdateListHeader();

    // The share of the guide that is in view.
    float TopContentRatio() const;

private:
    Ref<WorkshopListTop> m_top;

    TRELLIS_DESCRIBE(WorkshopNovelListAdapter, m_top);
};

class WorkshopNovelListView final : public SimpleListView<Shared<WorkshopNovelModel>, WorkshopNovelListItemView>
{
public:
    void OnSetup(UIParameter const&) override;
    void UpdateListHeader() { WorkshopAdapter().UpdateListHeader(); }

private:
    // The opacity follows the scroll position: full while the whole guide is in view, zero once it
    // is gone.
    void LateUpdate() override { m_patterns->SetOpacity(WorkshopAdapter().TopContentRatio()); }
    // The base knows only the general adapter. The cast to a reference throws std::bad_cast if the
    // layout holds a different one.
    WorkshopNovelListAdapter& WorkshopAdapter() const { return dynamic_cast<WorkshopNovelListAdapter&>(Adapter()); }

    Ref<SceneObject> m_patterns;

    TRELLIS_DESCRIBE_DERIVED(WorkshopNovelListView, SimpleListViewBase, m_patterns);
};

}
