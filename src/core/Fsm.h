#pragma once

#include "core/FsmState.h"
#include "core/Optional.h"

#include <string_view>
#include <vector>

namespace Corvelle
{

// A hierarchical state machine. Its default states are active beside the current one for as long as it runs.
//
// States may call back into it: a change or stop that is asked for during an operation or an event is queued, and made when the outermost
// one ends. The first change wins, and a stop replaces it. Misuse is logged and ignored; an exception of a state passes to the caller.
class Fsm
{
public:
    using States = std::vector<std::unique_ptr<FsmState>>;

    // Says whether the state took the event.
    using EventHandler = std::function<bool(FsmState&)>;

    explicit Fsm(Fsm* parent = nullptr)
        : m_parent(parent)
    {
    }

    Fsm(Fsm const&) = delete;
    Fsm& operator=(Fsm const&) = delete;
    virtual ~Fsm() = default;

    // How often one chain of transitions may enter a state, and how deep events may nest. At 0 or less there is no limit.
    int MaxStateLoopCount = 1000;
    int MaxEventStackCount = 1000;

    void Init(States defaultStates, States states);
    void Start(std::string_view stateName);
    void Update(UpdateHandler const& = nullptr);
    void Pause();
    void Resume();
    void Stop();

    // An empty name stops the machine. An unknown one goes to the parent, and stops a root machine.
    void ChangeState(std::string stateName);

    // Always starts at the root, and is offered to the innermost current state first, then to the default states beside it, and so on.
    void Event(EventHandler const&);

    bool IsRunning() const { return m_status == Status::Running; }
    bool IsPaused() const { return m_status == Status::Paused; }
    bool IsStopped() const { return m_status == Status::Stopped; }
    bool IsStateChangePending() const { return m_queuedTransition.has_value(); }
    bool IsUpdateOrEvent() const { return m_isInOperation || m_eventDepth > 0; }
    FsmState* CurrentState() const { return m_currentState; }
    FsmState* PreviousState() const { return m_previousState; }

private:
    enum class Status
    {
        Stopped,
        Running,
        Paused,
    };

    // The name of the target; the empty name is a stop.
    using Transition = Optional<std::string>;

    Transition Operate(auto const& operation);
    void Perform(Transition);
    Transition Enter(FsmState&);
    void StopNow();
    bool Offer(EventHandler const&);
    bool Refuses() const;
    bool IsStopQueued() const { return m_queuedTransition && m_queuedTransition->empty(); }
    FsmState* Find(std::string_view stateName) const;

    Fsm* m_parent;
    States m_defaultStateList;
    States m_stateList;
    Status m_status = Status::Stopped;
    FsmState* m_previousState = nullptr;
    FsmState* m_currentState = nullptr;
    int m_eventDepth = 0;
    bool m_isInOperation = false;
    Transition m_queuedTransition;
};

}
