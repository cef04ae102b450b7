#include "core/FunctionFsm.h"

#include "engine/base/Log.h"

#include <algorithm>

namespace Corvelle
{

namespace
{

class TransitionTable
{
public:
    explicit TransitionTable(std::vector<FunctionFsmTransition> transitions)
        : m_transitions(std::move(transitions))
    {
    }

    std::string const* TargetOf(std::string_view eventName) const
    {
        auto const found = std::ranges::find(m_transitions, eventName, &FunctionFsmTransition::EventName);
        return eventName.empty() || found == m_transitions.end() ? nullptr : &found->StateName;
    }

protected:
    void TakeFinishTransition(Fsm& machine) const
    {
        if (auto const* const target = TargetOf("[FINISH]"))
            machine.ChangeState(*target);
    }

private:
    std::vector<FunctionFsmTransition> m_transitions;
};

class FunctionFsmState final : public FsmState, public TransitionTable, public IFunctionFsmStateController
{
public:
    FunctionFsmState(std::string name, FunctionFsmStateDescription description)
        : FsmState(std::move(name))
        , TransitionTable(description.Transitions)
        , m_description(std::move(description))
    {
    }

    FunctionFsm& Fsm() const override { return static_cast<FunctionFsm&>(Machine()); }
    void Finish() override { m_isFinished = true; }

    void OnEnter() override
    {
        m_isFinished = false;
        Advance(m_description.OnEnter);
    }

    void OnUpdate() override
    {
        if (!m_isFinished)
            Advance(m_description.OnUpdate);
    }

    void OnExit() override
    {
        Call(m_description.OnExit);
        m_isFinished = true;
    }

    void OnPause() override
    {
        Call(m_description.OnPause);
        m_isFinished = false;
    }

    void OnResume() override
    {
        Call(m_description.OnResume);
        m_isFinished = false;
    }

private:
    void Call(FunctionFsmStateDescription::Action const& action)
    {
        if (action)
            action(*this);
    }

    void Advance(FunctionFsmStateDescription::Action const& action)
    {
        Call(action);
        if (m_isFinished && !Machine().IsStateChangePending())
            TakeFinishTransition(Machine());
    }

    FunctionFsmStateDescription m_description;
    bool m_isFinished = false;
};

class FunctionNestedFsmState final : public NestedFsmState, public TransitionTable
{
public:
    FunctionNestedFsmState(
        std::string name, std::unique_ptr<Fsm> nestedFsm, std::string startStateName, std::vector<FunctionFsmTransition> transitions)
        : NestedFsmState(std::move(name), std::move(nestedFsm), std::move(startStateName))
        , TransitionTable(std::move(transitions))
    {
    }

    void OnEnter() override
    {
        NestedFsmState::OnEnter();
        FinishWhenStopped();
    }

    void Update(UpdateHandler const& handler) override
    {
        NestedFsmState::Update(handler);
        FinishWhenStopped();
    }

private:
    void FinishWhenStopped()
    {
        if (NestedFsm()->IsStopped())
            TakeFinishTransition(Machine());
    }
};

void Follow(Fsm& machine, std::string const& target)
{
    auto const nameOf = [](FsmState const* state) { return state ? state->Name() : std::string(); };
    if (target == "[STOP]")
        machine.Stop();
    else if (target == "[SELF]")
        machine.ChangeState(nameOf(machine.CurrentState()));
    else if (target == "[PREV]")
        machine.ChangeState(nameOf(machine.PreviousState()));
    else
        machine.ChangeState(target);
}

bool AcceptsName(std::string const& name)
{
    if (name.empty())
        Log::Error("상태 이름은 빈 문자열일 수 없습니다.");
    return !name.empty();
}

}

void FunctionFsm::Event(std::string_view eventName)
{
    Fsm::Event(
        [eventName](FsmState& state)
        {
            auto const* const table = dynamic_cast<TransitionTable const*>(&state);
            auto const* const target = table ? table->TargetOf(eventName) : nullptr;
            if (target)
                Follow(state.Machine(), *target);
            return target != nullptr;
        });
}

FunctionFsmBuilder& FunctionFsmBuilder::DefaultState(FunctionFsmStateDescription description)
{
    m_defaultStates.emplace_back([=](FunctionFsm&) { return std::make_unique<FunctionFsmState>("", description); });
    return *this;
}

FunctionFsmBuilder& FunctionFsmBuilder::State(std::string name, FunctionFsmStateDescription description)
{
    if (AcceptsName(name))
        m_states.emplace_back([=](FunctionFsm&) { return std::make_unique<FunctionFsmState>(name, description); });
    return *this;
}

FunctionFsmBuilder& FunctionFsmBuilder::SuperState(
    std::string name, FunctionFsmBuilder builder, std::string startStateName, std::vector<FunctionFsmTransition> transitions)
{
    if (AcceptsName(name))
    {
        m_superStates.emplace_back([=](FunctionFsm& parent)
            { return std::make_unique<FunctionNestedFsmState>(name, builder.Build(&parent), startStateName, transitions); });
    }
    return *this;
}

std::unique_ptr<FunctionFsm> FunctionFsmBuilder::Build(FunctionFsm* parent) const
{
    auto machine = std::make_unique<FunctionFsm>(parent);
    auto const make = [&](std::vector<StateFactory> const& factories, Fsm::States states = {})
    {
        for (auto const& factory : factories)
            states.push_back(factory(*machine));
        return states;
    };
    machine->Init(make(m_defaultStates), make(m_superStates, make(m_states)));
    return machine;
}

}
