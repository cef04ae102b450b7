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
