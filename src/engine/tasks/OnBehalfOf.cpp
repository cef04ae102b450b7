#include "engine/tasks/OnBehalfOf.h"

#include <utility>

namespace Trellis
{

namespace
{

OnBehalfOf::Whom current;

}

OnBehalfOf::OnBehalfOf(Whom whom)
    : m_former(std::exchange(current, std::move(whom)))
{
}

OnBehalfOf::~OnBehalfOf()
{
    current = std::move(m_former);
}

auto OnBehalfOf::Current() -> Whom const&
{
    return current;
}

}
