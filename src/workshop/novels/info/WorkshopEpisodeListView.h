/*
 * Declares the list of a novel's episodes: an adapter that holds the header and works out the
 * fade, and a view that passes header updates to it and applies the fade to the background.
 */
#pragma once

#include "models/workshop/WorkshopEpisodeModel.h"
#include "ui/controls/lists/SimpleListView.h"
#include "workshop/novels/common/WorkshopListItemView.h"

namespace Plumvine::Workshop
{

class WorkshopListTop;

// Has to be declared before anything instantiates this member, as C++ does not allow a
// specialization to follow its implicit instantiation.
template<>
void WorkshopListItemView<WorkshopEpisodeModel>::UpdateUI();

using WorkshopEpisodeListItemView = WorkshopListItemView<WorkshopEpisodeModel>;
using WorkshopEpisodeListViewParameter = WorkshopListViewParameter<WorkshopEpisodeModel>;
using WorkshopEpisodeListItemViewParameter = WorkshopEpisodeListViewParameter;

// A novel's episodes below its card and the header.
class WorkshopEpisodeListAdapter final : public SimpleListAdapter<Shared<WorkshopEpisodeModel>, WorkshopEpisodeListItemView>
{
public:
    void SetListHeader(Callback<> onCreate, Callback<> onProOption);

    // A completed novel takes no new episode.
    void UpdateListHeader(int count, bool isCompleted);

    // The opacity of the pattern behind the card.
    float GetFadePatternBackground() const;

private:
    Ref<WorkshopListTop> m_top;
    // The scroll position at which the pattern has faded out completely. It is a divisor, so it
    // must not be zero.
    float m_patternBackgroundFadeDistance = 100;

    TRELLIS_DESCRIBE(WorkshopEpisodeListAdapter, m_top);
};

class WorkshopEpisodeListView final : public SimpleListView<Shared<WorkshopEpisodeModel>, WorkshopEpisodeListItemView>
{
public:
    void OnSetup(UIParameter const&) override;
    void UpdateListHeader(int count, bool isCompleted) { WorkshopAdapter().UpdateListHeader(count, isCompleted); }

private:
    void LateUpdate() override { m_patterns->SetOpacity(WorkshopAdapter().GetFadePatternBackground()); }
    // Throws std::bad_cast if the list has been given another kind of adapter.
    WorkshopEpisodeListAdapter& WorkshopAdapter() const { return dynamic_cast<WorkshopEpisodeListAdapter&>(Adapter()); }

    Ref<SceneObject> m_patterns;

    TRELLIS_DESCRIBE_DERIVED(WorkshopEpisodeListView, SimpleListViewBase, m_patterns);
};

}
