#include "engine/tasks/TaskSource.h"

#include "engine/tasks/Reclaiming.h"

namespace Trellis::Detail
{

void SourceState::Wait::await_suspend(std::coroutine_handle<> waiter)
{
    m_waiter = waiter;
    m_context = TaskContext::Current();
    m_state.m_waits.PushBack(*this);
    m_registration = m_token.Register([this] { Resume(); });
}

void SourceState::Wait::await_resume() const
{
    m_token.ThrowIfCancelled();
    if (m_state.m_status == TaskStatus::Cancelled)
        throw OperationCanceled();
    if (m_state.m_error)
        std::rethrow_exception(m_state.m_error);
}

void SourceState::Wait::Resume() const
{
    if (IsReclaiming())
        return;
    TaskContextScope const scope(m_context.AfterWait());
    m_waiter.resume();
}

bool SourceState::TrySettle(TaskStatus status, std::exception_ptr error)
{
    if (IsDone())
        return false;
    auto const keep = shared_from_this();
    m_status = status;
    m_error = std::move(error);
    while (auto* const wait = m_waits.PopFront())
        wait->Resume();
    return true;
}

}
