#include "engine/tasks/Task.h"

#include "engine/base/Guards.h"
#include "engine/base/Log.h"
#include "engine/base/Shutdown.h"
#include "engine/objects/Census.h"
#include "engine/tasks/Reclaiming.h"

namespace Trellis::Detail
{

namespace
{

IntrusiveList<PromiseBase>* liveCoroutines = nullptr;
size_t coroutineCount = 0;
bool isReclaiming = false;

void LogUnobserved(std::exception_ptr const& error)
{
    if (error)
        Log::Error("A task that nobody awaited failed: {}", MessageOf(error));
}

}

void PromiseBase::Begin(std::coroutine_handle<> handle, TaskBase& task)
{
    if (!liveCoroutines)
    {
        liveCoroutines = new IntrusiveList<PromiseBase>;
        AtShutdown(ShutdownStage::Tasks, ReclaimAll);
    }
    liveCoroutines->PushBack(*this);
    ++coroutineCount;
    m_handle = handle;
    m_task = &task;
    task.m_promise = this;
    task.m_status = TaskStatus::Running;
}

void PromiseBase::Keep(Object const& self)
{
    m_self = self.weak_from_this().lock();
    m_hasLostObject = !m_self;
}

// Thrown here and not where it is found: clang reads the freed frame when the constructor of a promise throws.
void PromiseBase::InitialAwaiter::await_resume() const
{
    if (HasLostObject)
        throw InvalidOperation("a member coroutine needs an object that was made by Make and is fully constructed");
}

void PromiseBase::unhandled_exception()
{
    try
    {
        throw;
    }
    catch (OperationCanceled const&)
    {
        m_outcome = TaskStatus::Cancelled;
    }
    catch (ObjectDestroyed const&)
    {
        // This is how the coroutine of a screen that was left meanwhile comes to its end.
        m_outcome = m_self && m_self->IsDestroyed() ? TaskStatus::Cancelled : TaskStatus::Failed;
    }
    catch (...)
    {
        m_outcome = TaskStatus::Failed;
    }
    if (m_outcome == TaskStatus::Failed)
        m_error = std::current_exception();
}

std::coroutine_handle<> PromiseBase::Finish() noexcept
{
    std::coroutine_handle<> waiter = std::noop_coroutine();
    auto context = TaskContext::Current();
    if (m_task)
    {
        m_task->m_promise = nullptr;
        m_task->m_status = m_outcome;
        m_task->m_error = m_error;
        if (m_task->m_waiter)
        {
            waiter = std::exchange(m_task->m_waiter, nullptr);
            context = m_task->m_waiterContext.AfterWait();
        }
    }
    else
    {
        LogUnobserved(m_error);
    }
    DestroyFrame();
    std::move(context).Enter();
    return waiter;
}

void PromiseBase::DestroyFrame() noexcept
{
    // Parameters are destroyed after the promise, and a guard among them may still touch the object.
    auto const self = std::move(m_self);
    Unlink();
    --coroutineCount;
    m_handle.destroy();
}

bool IsReclaiming()
{
    return isReclaiming;
}

void PromiseBase::ReclaimAll()
{
    auto const reclaiming = Hold(isReclaiming);
    // Outermost first: destroying a frame drops the tasks that it awaits, whose frames go next.
    while (!liveCoroutines->IsEmpty())
    {
        auto* promise = liveCoroutines->FindIf([](PromiseBase const& each) { return !each.m_task || !each.m_task->m_waiter; });
        if (!promise)
            promise = liveCoroutines->PopFront();
        if (auto* const task = std::exchange(promise->m_task, nullptr))
        {
            task->m_promise = nullptr;
            task->m_status = TaskStatus::Cancelled;
        }
        promise->DestroyFrame();
    }
    delete std::exchange(liveCoroutines, nullptr);
}

TaskBase::TaskBase(TaskBase&& other) noexcept
{
    *this = std::move(other);
}

TaskBase& TaskBase::operator=(TaskBase&& other) noexcept
{
    if (this == &other)
        return *this;
    Detach();
    m_status = std::exchange(other.m_status, TaskStatus::Cancelled);
    m_promise = std::exchange(other.m_promise, nullptr);
    m_waiter = std::exchange(other.m_waiter, nullptr);
    m_waiterContext = std::move(other.m_waiterContext);
    m_error = std::exchange(other.m_error, nullptr);
    if (m_promise)
        m_promise->m_task = this;
    return *this;
}

void TaskBase::Detach() noexcept
{
    if (m_promise)
        std::exchange(m_promise, nullptr)->m_task = nullptr;
    LogUnobserved(std::exchange(m_error, nullptr));
}

void TaskBase::ThrowUnlessSucceeded()
{
    if (m_status == TaskStatus::Succeeded)
        return;
    if (m_status == TaskStatus::Cancelled)
        throw OperationCanceled();
    if (!m_error)
        throw InvalidOperation("the task is still running, or its error was already taken");
    std::rethrow_exception(std::exchange(m_error, nullptr));
}

}

size_t Trellis::Census::Coroutines()
{
    return Detail::coroutineCount;
}
