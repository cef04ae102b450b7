#pragma once

#include "engine/objects/Object.h"

#include <optional>
#include <utility>

namespace Trellis
{

// What a task takes along through its waits, whatever wakes it. Who awaits the task goes on in their own.
struct TaskContext
{
    std::optional<Ref<Object>> Whom; // For whom the code works. The reference is empty once the object is gone.
    bool IsQuiet = false; // Nobody has asked for the work, so no failure of it is told.
    bool IsPress = false; // Somebody is acting at this moment. It ends with the press: no wait takes it along.

    static TaskContext const& Current();

    // In which a task goes on that has waited in this one. What a press wakes has somebody who asks for it.
    TaskContext AfterWait() const;

    // Until the scope around it ends.
    void Enter() &&;
};

class TaskContextScope
{
public:
    explicit TaskContextScope(TaskContext);
    TaskContextScope(TaskContextScope const&) = delete;
    TaskContextScope& operator=(TaskContextScope const&) = delete;
    ~TaskContextScope();

private:
    TaskContext m_former;
};

// Says for whom the code inside its scope works.
class OnBehalfOf : TaskContextScope
{
public:
    explicit OnBehalfOf(Ref<Object> whom)
        : TaskContextScope({std::move(whom), TaskContext::Current().IsQuiet, TaskContext::Current().IsPress})
    {
    }
};

}
