#pragma once

#include "core/FunctionFsm.h"
#include "core/List.h"
#include "core/ObjectSwitcher.h"
#include "engine/lists/ListAdapter.h"
#include "screens/browse/banners/DotIndicator.h"
#include "screens/browse/banners/EventItemViewsHolder.h"

namespace Plumvine::Screens
{

// The strip of banners. It rests with one in the middle, which is bright and has the active dot, and moves on by itself unless it is held.
class EventListAdapter final : public ListAdapter<EventItemViewsHolder>
{
public:
    void Setup(EventItemViewsHolder::Settings settings) { m_holderSettings = std::move(settings); }
    void SetEventBanners(List<EventBannerModel>);

    // Whether so many banners fill the viewport without one of them showing twice.
    bool CanLoop(int itemsCount) const;

    void OnPotentialDrag(PointerEvent&) override;

private:
    void OnViewsHolderCreated(EventItemViewsHolder&) override;
    void UpdateViewsHolder(EventItemViewsHolder&) override;
    void OnViewportResized() override;
    void OnEnabled() override;
    void Update() override;

    void RebuildDots();
    void CentreAtOnce(int index);
    void CentreSmoothly(int index);
    void FollowMiddle(void (EventItemViewsHolder::*tint)(Color));

    std::unique_ptr<FunctionFsm> BuildAutoScrollFsm();
    void MoveOn();
    void Settle();

    Ref<SceneObject> m_indicatorRootTransform;
    float m_autoScrollWaitingSeconds = 3;
    float m_autoScrollVelocity = -500;
    Color m_focusingColor = Color::White();
    Color m_otherColor = Color::White();

    EventItemViewsHolder::Settings m_holderSettings;
    List<EventBannerModel> m_eventBanners;
    ObjectSwitcher<DotIndicator> m_dotSwitcher;
    std::unique_ptr<FunctionFsm> m_autoScrollFsm = BuildAutoScrollFsm();
    float m_waitedSeconds = 0;

    TRELLIS_DESCRIBE(
        EventListAdapter, m_indicatorRootTransform, m_autoScrollWaitingSeconds, m_autoScrollVelocity, m_focusingColor, m_otherColor);
};

}
