/*
 * Runs a state machine with one current state and a list of default states that are active beside
 * it. Callbacks run inside Operate or an event; a change they ask for is queued and carried out by
 * Perform afterwards, so no state is left in the middle of its own callback. A transition has
 * three forms: none means stay, an empty name means stop, and any other name is the state to
 * enter. Events go up to the outermost machine and from there down into nested ones.
 */
#include "core/Fsm.h"

#include "engine/base/Guards.h"
#include "engine/base/Log.h"

#include <algorithm>

namespace Corvelle
{

namespace
{

void LogUnknownState(std::string_view name)
{
    Log::Error("유효한 상태 이름이 아닙니다.{}", name.empty() ? "" : fmt::format("(stateName: {})", name));
}

}

// Returns what the states asked for meanwhile. The queue is empty afterwards, also when one of them throws.
Fsm::Transition Fsm::Operate(auto const& operation)
{
    auto const operating = Hold(m_isInOperation);
    Finally const clearQueue([this] { m_queuedTransition.reset(); });
    operation();
    return m_queuedTransition;
}

void Fsm::Init(States defaultStates, States states)
{
    m_defaultStateList = std::move(defaultStates);
    m_stateList = std::move(states);
    for (auto* const list : {&m_defaultStateList, &m_stateList})
    {
        // Later loops use the states without a null check.
        std::erase(*list, nullptr);
        for (auto const& state : *list)
            state->m_fsm = this;
    }
}

void Fsm::Start(std::string_view stateName)
{
    if (!IsStopped())
        return Log::Error("상태 기계가 정지 상태가 아닐 때 호출할 수 없습니다.");
    if (Refuses())
        return;
    auto* const first = Find(stateName);
    if (!first)
        return LogUnknownState(stateName);

    // The machine still counts as stopped here, so a ChangeState or Stop from a default state has
    // no effect.
    Operate([this] { std::ranges::for_each(m_defaultStateList, &FsmState::OnEnter); });

    m_currentState = first;
    m_status = Status::Running;
    // If OnEnter throws, the machine is stopped again and can be started anew.
    Finally undo(
        [this]
        {
            m_currentState = nullptr;
            m_status = Status::Stopped;
        });
    auto next = Operate([first] { first->OnEnter(); });
    undo.Dismiss();

    // The first entry counts towards the loop limit, as those made by Enter do.
    first->m_loopCount = 1;
    Perform(std::move(next));
}

void Fsm::Update(UpdateHandler const& handler)
{
    if (Refuses() || !IsRunning())
        return;
    // A change that a default state asks for waits until the current state has had this update
    // too.
    Perform(Operate(
        [&]
        {
            for (auto const& state : m_defaultStateList)
                state->Update(handler);
            if (m_currentState)
                m_currentState->Update(handler);
        }));
}

void Fsm::Pause()
{
    if (Refuses() || IsPaused() || IsStopQueued())
        return;
    // Set before the callbacks, so a ChangeState from OnPause is ignored. Resume sets Running
    // first for the opposite reason: there such a request is accepted.
    m_status = Status::Paused;
    Operate(
        [this]
        {
            if (m_currentState)
                m_currentState->OnPause();
            std::ranges::for_each(m_defaultStateList, &FsmState::OnPause);
        });
}

void Fsm::Resume()
{
    if (Refuses() || !IsPaused() || IsStopQueued())
        return;
    m_status = Status::Running;

    // What the states ask for here stays queued until the next update or event ends.
    auto const operating = Hold(m_isInOperation);
    std::ranges::for_each(m_defaultStateList, &FsmState::OnResume);
    if (m_currentState)
        m_currentState->OnResume();
}

void Fsm::Stop()
{
    if (IsStopped() || IsStopQueued())
        return;
    if (IsUpdateOrEvent())
        m_queuedTransition.emplace();
    else
        StopNow();
}

void Fsm::ChangeState(std::string stateName)
{
    if (!IsRunning() || IsStopQueued())
        return;
    // The first request wins, except that a stop overrides it: after "A" and then "B" the machine
    // goes to A, after "A" and then "" it stops.
    if (!IsUpdateOrEvent())
        Perform(std::move(stateName));
    else if (!m_queuedTransition || stateName.empty())
        m_queuedTransition = std::move(stateName);
}

void Fsm::Event(EventHandler const& handle)
{
    if (m_parent)
        return m_parent->Event(handle);
    if (!IsRunning() || IsStopQueued())
        return;
    // With a limit of 2, an event raised inside an event is handled and a third one within that is
    // refused. Zero means no limit.
    if (MaxEventStackCount > 0 && m_eventDepth >= MaxEventStackCount)
        return Log::Error("이벤트 호출 스택 한도에 도달했습니다.");

    Transition next;
    {
        // Declared before the depth guard and so run after it, when this event no longer counts.
        // An inner event leaves the request to the outer one.
        Finally const takeQueued(
            [&]
            {
                if (!IsUpdateOrEvent())
                    next = std::exchange(m_queuedTransition, std::nullopt);
            });
        auto const nested = Hold(m_eventDepth);
        Offer(handle);
    }
    if (next)
        Perform(std::move(next));
}

void Fsm::Perform(Transition transition)
{
    // The counts cover one chain of transitions, so entering a state again in later updates never
    // reaches the limit.
    Finally const endChain(
        [this]
        {
            for (auto const& state : m_stateList)
                state->m_loopCount = 0;
        });
    while (transition)
    {
        if (transition->empty())
            return StopNow();
        auto* const target = Find(*transition);
        // A name unknown here may belong to the parent. This machine keeps its current state
        // meanwhile.
        if (!target && m_parent)
            return m_parent->ChangeState(*transition);
        if (!target)
        {
            LogUnknownState(*transition);
            return StopNow();
        }

        transition = Enter(*target);
        // Checked after the entry. With a limit of 1, the chain A, B, A enters A a second time and
        // then stops the machine.
        if (MaxStateLoopCount > 0 && target->m_loopCount > MaxStateLoopCount)
        {
            Log::Error("최대 루프 횟수를 초과했습니다.(상태 이름: {})", target->Name());
            return StopNow();
        }
    }
}

Fsm::Transition Fsm::Enter(FsmState& target)
{
    // What the leaving state asks for in OnExit is dropped, as the target is already chosen.
    if (m_currentState)
        Operate([this] { m_currentState->OnExit(); });
    m_previousState = std::exchange(m_currentState, &target);
    ++target.m_loopCount;
    return Operate([&] { target.OnEnter(); });
}

void Fsm::StopNow()
{
    // Set first, so that no OnExit can ask for another state. The current state leaves before the
    // default ones, the reverse of Start.
    m_status = Status::Stopped;
    Finally const forgetStates([this] { m_previousState = m_currentState = nullptr; });
    Operate(
        [this]
        {
            if (m_currentState)
                m_currentState->OnExit();
            std::ranges::for_each(m_defaultStateList, &FsmState::OnExit);
        });
}

bool Fsm::Offer(EventHandler const& handle)
{
    if (!IsRunning())
        return false;
    // A nested machine is asked before the state that holds it, and the first taker ends the
    // search. The default states come after the current one.
    auto const takes = [&](auto const& state) { return (state->NestedFsm() && state->NestedFsm()->Offer(handle)) || handle(*state); };
    return (m_currentState && takes(m_currentState)) || std::ranges::any_of(m_defaultStateList, takes);
}

// Logs as well as answers, so callers test it first to have misuse reported whatever the status.
bool Fsm::Refuses() const
{
    if (IsUpdateOrEvent())
        Log::Error("상태 갱신 혹은 이벤트 처리 중에 호출할 수 없습니다.");
    return IsUpdateOrEvent();
}

FsmState* Fsm::Find(std::string_view stateName) const
{
    // Of two states with the same name the earlier one is found.
    auto const found = std::ranges::find(m_stateList, stateName, &FsmState::Name);
    return found == m_stateList.end() ? nullptr : found->get();
}

}
