#include "core/FunctionFsm.h"
#include "engine/base/Ascii.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

namespace Corvelle
{

namespace
{

using Description = FunctionFsmStateDescription;
using testing::ElementsAre;

// Makes calls by name: "update", "pause", "resume", "stop", "finish", ">State" or an event.
void Drive(FunctionFsm& machine, std::string_view script, IFunctionFsmStateController* state = nullptr)
{
    for (auto const word : SplitWords(script))
    {
        if (word == "update")
            machine.Update();
        else if (word == "pause")
            machine.Pause();
        else if (word == "resume")
            machine.Resume();
        else if (word == "stop")
            machine.Stop();
        else if (word == "finish")
            state->Finish();
        else if (word.starts_with('>'))
            machine.ChangeState(std::string(word.substr(1)));
        else
            machine.Event(word);
    }
}

Description::Action Do(std::string script)
{
    return [script](IFunctionFsmStateController& state) { Drive(state.Fsm(), script, &state); };
}

std::string NameOfCurrent(Fsm const& machine)
{
    return machine.CurrentState() ? machine.CurrentState()->Name() : "stopped";
}

Description Traced(std::string& trace, char name, std::vector<FunctionFsmTransition> transitions = {})
{
    auto const note = [&](char sign) { return [&trace, sign, name](auto&) { trace += {sign, name}; }; };
    return {note('+'), note('*'), note('-'), note('('), note(')'), std::move(transitions)};
}

}

TEST(Fsm, RequestsFromInsideAStateAreQueuedOrDropped)
{
    struct Case
    {
        Description A;
        char const* Script;
        char const* Expected;
    };
    std::vector<Case> const cases{
        {{.OnUpdate = Do(">B >C")}, "update", "B"},
        {{.OnUpdate = Do(">B stop")}, "update", "stopped"},
        {{.OnUpdate = Do("stop >B")}, "update", "stopped"},
        {{.OnUpdate = Do(">B >")}, "update", "stopped"},
        {{.OnUpdate = Do("go >C"), .Transitions = {{"go", "B"}, {"go", "C"}}}, "update", "B"},
        {{.OnUpdate = Do(">B")}, "pause update >C resume", "A"},
        {{.OnEnter = Do(">B")}, "", "B"},
        {{.OnExit = Do(">C")}, ">B", "B"},
        {{.OnPause = Do("stop")}, "pause resume update", "A"},
        {{.OnResume = Do(">B")}, "pause resume", "A"},
        {{.OnResume = Do(">B")}, "pause resume update", "B"},
        {{.OnEnter = Do("finish"), .Transitions = {{"[FINISH]", "B"}}}, "", "B"},
        {{.OnEnter = Do("finish"), .OnUpdate = Do(">B")}, "update", "A"},
        {{.OnEnter = Do("finish"), .OnUpdate = Do(">B")}, "pause resume update", "B"},
        {{.OnUpdate = Do(">C finish"), .Transitions = {{"[FINISH]", "B"}}}, "update", "C"},
        {{.Transitions = {{"back", "[PREV]"}}}, ">C >A back", "C"},
        {{.Transitions = {{"back", "[PREV]"}}}, "back", "stopped"},
        {{.Transitions = {{"end", "[STOP]"}}}, "end", "stopped"},
    };
    Testing::LogCapture const log;
    for (int index = 0; auto const& [a, script, expected] : cases)
    {
        auto const machine = FunctionFsmBuilder().State("A", a).State("B").State("C").Build();
        machine->Start("A");
        Drive(*machine, script);
        EXPECT_EQ(NameOfCurrent(*machine), expected) << "case " << index;
        ++index;
    }
    EXPECT_THAT(log.Lines(), ElementsAre());
}

TEST(Fsm, NestedAndDefaultStatesAreCalledInOrder)
{
    std::string trace;
    auto const inner = FunctionFsmBuilder()
                           .DefaultState(Traced(trace, 'e', {{"one", "[STOP]"}, {"two", "[SELF]"}}))
                           .State("x", Traced(trace, 'x', {{"one", "y"}}))
                           .State("y", Traced(trace, 'y', {{"out", "B"}, {"end", "[STOP]"}}));
    auto const machine = FunctionFsmBuilder()
                             .DefaultState(Traced(trace, 'd', {{"two", "[STOP]"}, {"three", "[STOP]"}}))
                             .SuperState("S", inner, "x", {{"two", "B"}, {"three", "[SELF]"}, {"[FINISH]", "B"}})
                             .State("B", Traced(trace, 'B'))
                             .Build();
    machine->Start("S");
    EXPECT_EQ(trace, "+d+e+x");

    for (auto const [script, expected] : {std::pair("update", "*d*e*x"), {"pause resume", "(x(e(d)d)e)x"}, {"one", "-x+y"}, {"two", "-y+y"},
             {"three", "-y-e+e+x"}, {"one out", "-x+y-y-e+B"}, {">S one end update", "-B+e+x-x+y-y-e*d+B"}, {"stop", "-B-d"}})
    {
        trace.clear();
        Drive(*machine, script);
        EXPECT_EQ(trace, expected) << script;
    }
}

TEST(Fsm, RunawayChainsAndEventsAreCut)
{
    Testing::LogCapture const log;
    int entries = 0;
    auto const again = [&](auto& state)
    {
        ++entries;
        state.Fsm().ChangeState("Loop");
    };
    auto const machine = FunctionFsmBuilder().State("Loop", {.OnEnter = again}).State("Calm", {.OnUpdate = Do(">Calm")}).Build();

    machine->Start("Loop");
    EXPECT_EQ(entries, 1001);
    EXPECT_TRUE(machine->IsStopped());

    machine->MaxStateLoopCount = machine->MaxEventStackCount = 2;
    machine->Start("Calm");
    Drive(*machine, "update update update update");
    Fsm::EventHandler const echo = [&](FsmState& state)
    {
        state.Machine().Event(echo);
        return true;
    };
    machine->Fsm::Event(echo);

    EXPECT_TRUE(machine->IsRunning());
    EXPECT_THAT(log.Lines(), ElementsAre("최대 루프 횟수를 초과했습니다.(상태 이름: Loop)", "이벤트 호출 스택 한도에 도달했습니다."));
}

TEST(Fsm, MisuseIsLogged)
{
    Testing::LogCapture const log;
    auto const machine = FunctionFsmBuilder().State("").State("A", {.OnUpdate = Do("pause")}).Build();
    machine->Start("");
    machine->Start("A");
    machine->Start("A");
    Drive(*machine, "update >Z");

    EXPECT_TRUE(machine->IsStopped());
    EXPECT_THAT(log.Lines(),
        ElementsAre("상태 이름은 빈 문자열일 수 없습니다.", "유효한 상태 이름이 아닙니다.",
            "상태 기계가 정지 상태가 아닐 때 호출할 수 없습니다.", "상태 갱신 혹은 이벤트 처리 중에 호출할 수 없습니다.",
            "유효한 상태 이름이 아닙니다.(stateName: Z)"));
}

TEST(Fsm, AThrowingStateLeavesTheMachineUsable)
{
    auto const fail = [](auto& state)
    {
        state.Fsm().ChangeState("B");
        throw std::runtime_error("broken state");
    };
    auto const machine = FunctionFsmBuilder().State("Bad", {.OnEnter = fail}).State("A", {.OnUpdate = fail}).State("B").Build();

    EXPECT_THROW(machine->Start("Bad"), std::runtime_error);
    machine->Start("A");
    EXPECT_THROW(machine->Update(), std::runtime_error);
    EXPECT_FALSE(machine->IsUpdateOrEvent());

    std::string handled;
    machine->Update([&](FsmState& state) { handled += state.Name(); });
    EXPECT_EQ(handled + NameOfCurrent(*machine), "AA");
}

}
