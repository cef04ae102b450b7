#include "core/FsmState.h"

#include "core/Fsm.h"

namespace Corvelle
{

NestedFsmState::NestedFsmState(std::string name, std::unique_ptr<Fsm> nestedFsm, std::string startStateName)
    : FsmState(std::move(name))
    , m_nestedFsm(std::move(nestedFsm))
    , m_startStateName(std::move(startStateName))
{
}

NestedFsmState::~NestedFsmState() = default;

void NestedFsmState::OnEnter()
{
    m_nestedFsm->Start(m_startStateName);
}

void NestedFsmState::OnExit()
{
    m_nestedFsm->Stop();
}

void NestedFsmState::OnPause()
{
    m_nestedFsm->Pause();
}

void NestedFsmState::OnResume()
{
    m_nestedFsm->Resume();
}

void NestedFsmState::Update(UpdateHandler const& handler)
{
    m_nestedFsm->Update(handler);
}

}
