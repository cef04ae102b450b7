#pragma once

#include "core/Fsm.h"

namespace Corvelle
{

// A machine whose states are made of callbacks and whose events are names. The callbacks capture the object that holds the machine.
class FunctionFsm final : public Fsm
{
public:
    using Fsm::Fsm;

    void Event(std::string_view eventName);
};

// Besides a state, an event may lead to "[STOP]", "[SELF]" or "[PREV]". The event "[FINISH]" is taken by a state that has finished, and by
// a super state whose machine has stopped.
struct FunctionFsmTransition
{
    std::string EventName;
    std::string StateName;
};

class IFunctionFsmStateController
{
public:
    virtual FunctionFsm& Fsm() const = 0;

    // Ends the state's updates. Called from its enter or update callback, it also leads to its "[FINISH]" transition.
    virtual void Finish() = 0;

protected:
    ~IFunctionFsmStateController() = default;
};

struct FunctionFsmStateDescription
{
    using Action = std::function<void(IFunctionFsmStateController&)>;

    Action OnEnter;
    Action OnUpdate;
    Action OnExit;
    Action OnPause;
    Action OnResume;
    std::vector<FunctionFsmTransition> Transitions;
};

// FunctionFsmBuilder().State("Showing", {.OnUpdate = [this](auto& state) { … }, .Transitions = {{"[FINISH]", "Show"}}}).Build()
class FunctionFsmBuilder
{
public:
    FunctionFsmBuilder& DefaultState(FunctionFsmStateDescription);
    FunctionFsmBuilder& State(std::string name, FunctionFsmStateDescription = {});
    FunctionFsmBuilder& SuperState(
        std::string name, FunctionFsmBuilder, std::string startStateName, std::vector<FunctionFsmTransition> = {});

    // A new machine that is not started yet.
    std::unique_ptr<FunctionFsm> Build(FunctionFsm* parent = nullptr) const;

private:
    using StateFactory = std::function<std::unique_ptr<FsmState>(FunctionFsm&)>;

    std::vector<StateFactory> m_defaultStates;
    std::vector<StateFactory> m_states;
    std::vector<StateFactory> m_superStates;
};

}
