#pragma once

#include "core/Namespaces.h"

#include <functional>
#include <memory>
#include <string>

namespace Corvelle
{

class Fsm;
class FsmState;

// Lets the owner of a machine decide how each state is advanced.
using UpdateHandler = std::function<void(FsmState&)>;

class FsmState
{
public:
    explicit FsmState(std::string name = {})
        : m_name(std::move(name))
    {
    }

    virtual ~FsmState() = default;

    std::string const& Name() const { return m_name; }
    Fsm& Machine() const { return *m_fsm; }
    virtual Fsm* NestedFsm() const { return nullptr; }

    virtual void OnEnter() {}
    virtual void OnExit() {}
    virtual void OnPause() {}
    virtual void OnResume() {}

    // Called in each update of the machine, unless its owner gave a handler.
    virtual void OnUpdate() {}
    virtual void Update(UpdateHandler const& handler) { handler ? handler(*this) : OnUpdate(); }

private:
    friend class Fsm;

    std::string m_name;
    Fsm* m_fsm = nullptr;
    int m_loopCount = 0;
};

// A state with a machine of its own, which runs while the state is current.
class NestedFsmState : public FsmState
{
public:
    NestedFsmState(std::string name, std::unique_ptr<Fsm> nestedFsm, std::string startStateName);
    ~NestedFsmState() override;

    Fsm* NestedFsm() const override { return m_nestedFsm.get(); }

    void OnEnter() override;
    void OnExit() override;
    void OnPause() override;
    void OnResume() override;
    void Update(UpdateHandler const&) override;

private:
    std::unique_ptr<Fsm> m_nestedFsm;
    std::string m_startStateName;
};

}
