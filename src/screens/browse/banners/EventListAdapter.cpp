#include "screens/browse/banners/EventListAdapter.h"

#include "engine/input/Input.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/lists/Snapper.h"
#include "engine/tasks/Frame.h"
#include "foundation/settings/UIPath.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(EventListAdapter);

namespace
{

constexpr float middle = 0.5f;

}

void EventListAdapter::SetEventBanners(List<EventBannerModel> banners)
{
    m_eventBanners = std::move(banners);
    RebuildDots();
    ResetItems(m_eventBanners.Count());
    CentreAtOnce(0);

    if (!m_autoScrollFsm->IsStopped())
        m_autoScrollFsm->Stop();
    if (!m_eventBanners.empty())
        m_autoScrollFsm->Start("Countdown");
}

bool EventListAdapter::CanLoop(int itemsCount) const
{
    return itemsCount >= static_cast<int>(ViewportSize() / (DefaultItemSize() + Spacing()) + 2);
}

void EventListAdapter::OnPotentialDrag(PointerEvent& event)
{
    ListAdapter::OnPotentialDrag(event);
    if (m_autoScrollFsm->IsRunning())
        m_autoScrollFsm->ChangeState("WaitPointerRelease");
}

void EventListAdapter::OnViewsHolderCreated(EventItemViewsHolder& holder)
{
    holder.Setup(m_holderSettings);
}

void EventListAdapter::UpdateViewsHolder(EventItemViewsHolder& holder)
{
    holder.SetTint(m_otherColor);
    holder.SetEventBanner(m_eventBanners[holder.ItemIndex()]);
}

void EventListAdapter::OnViewportResized()
{
    CentreAtOnce(0);
}

// The screen may have been left while the strip was between two banners.
void EventListAdapter::OnEnabled()
{
    if (auto const* const holder = MiddleHolder())
        CentreAtOnce(holder->ItemIndex());
}

void EventListAdapter::Update()
{
    ListAdapter::Update();
    if (VisibleRows().empty())
        return;
    FollowMiddle(&EventItemViewsHolder::FadeTo);
    m_autoScrollFsm->Update();
}

void EventListAdapter::RebuildDots()
{
    m_indicatorRootTransform->DestroyChildren();
    std::vector<Ref<DotIndicator>> dots(m_eventBanners.size());
    for (auto& dot : dots)
        dot = Instantiate<DotIndicator>(Const::UI::Path::Widget::DOT_INDICATOR, m_indicatorRootTransform.Get());
    m_dotSwitcher = ObjectSwitcher<DotIndicator>(&DotIndicator::SetActiveState, std::move(dots));
}

// A strip that cannot loop needs room at both ends, or its first and last banner would never reach the middle.
void EventListAdapter::CentreAtOnce(int index)
{
    auto const loops = CanLoop(ItemCount());
    auto const room = loops ? 0 : std::max((ViewportSize() - DefaultItemSize()) / 2, 0.0f);
    SetLooping(loops);
    SetPadding({.Left = room, .Right = room});
    ScrollTo(index, middle, middle);
    FollowMiddle(&EventItemViewsHolder::SetTint);
}

void EventListAdapter::CentreSmoothly(int index)
{
    SmoothScrollTo(index, Node().Find<Snapper>()->Duration(), middle, middle);
}

void EventListAdapter::FollowMiddle(void (EventItemViewsHolder::*tint)(Color))
{
    auto const* const focused = MiddleHolder();
    if (!focused)
        return;
    m_dotSwitcher.SetActiveObjectIndex(focused->ItemIndex());
    for (auto& holder : VisibleHolders())
        (holder.*tint)(&holder == focused ? m_focusingColor : m_otherColor);
}

// The pause lasts until the finger is lifted, also when the strip or the page around it has taken the press for a drag.
std::unique_ptr<FunctionFsm> EventListAdapter::BuildAutoScrollFsm()
{
    auto const finishWhen = [](auto condition) { return [condition](auto& state) { condition() ? state.Finish() : void(); }; };
    auto const hasWaited = [this] { return (m_waitedSeconds += Time::UnscaledDelta()) >= m_autoScrollWaitingSeconds; };
    auto const moveOn = [this](auto& state)
    {
        MoveOn();
        state.Finish();
    };
    return FunctionFsmBuilder()
        .State("Countdown",
            {
                .OnEnter = [this](auto&) { m_waitedSeconds = 0; },
                .OnUpdate = finishWhen(hasWaited),
                .Transitions = {{"[FINISH]", "SetVelocity"}},
            })
        .State("SetVelocity", {.OnEnter = moveOn, .Transitions = {{"[FINISH]", "WaitVelocity"}}})
        .State("WaitVelocity",
            {
                .OnUpdate = finishWhen([this] { return Velocity().X < 0.001f; }),
                .Transitions = {{"[FINISH]", "Countdown"}},
            })
        .State("WaitPointerRelease",
            {
                .OnEnter = [this](auto&) { Node().Find<Snapper>()->CancelSnap(); },
                .OnUpdate = finishWhen([] { return !Input::IsPointerDown(); }),
                .OnExit = [this](auto&) { Settle(); },
                .Transitions = {{"[FINISH]", "WaitVelocity"}},
            })
        .Build();
}

// A strip that was flung is left to the snapper.
void EventListAdapter::Settle()
{
    if (auto const* const holder = MiddleHolder(); holder && !Motion().IsMoving())
        CentreSmoothly(holder->ItemIndex());
}

// The snapper carries a push on to the next banner.
void EventListAdapter::MoveOn()
{
    if (IsLooping())
        SetVelocity({m_autoScrollVelocity, 0});
    else if (auto const* const holder = MiddleHolder())
        CentreSmoothly((holder->ItemIndex() + 1) % ItemCount());
}

}
