#include "engine/tasks/TaskContext.h"

namespace Trellis
{

namespace
{

TaskContext current;

}

TaskContext const& TaskContext::Current()
{
    return current;
}

TaskContext TaskContext::AfterWait() const
{
    return {Whom, IsQuiet && !current.IsPress, current.IsPress};
}

void TaskContext::Enter() &&
{
    current = std::move(*this);
}

TaskContextScope::TaskContextScope(TaskContext context)
    : m_former(std::exchange(current, std::move(context)))
{
}

TaskContextScope::~TaskContextScope()
{
    current = std::move(m_former);
}

}
