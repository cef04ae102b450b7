#include "api/QuietScope.h"

#include "engine/base/Shutdown.h"

#include <utility>

namespace Plumvine::Network::WebServiceHelper
{

namespace
{

struct Quiet
{
    bool IsOn = false;
};

}

QuietScope::QuietScope()
    : m_wasQuiet(std::exchange(Singleton<Quiet>().IsOn, true))
{
}

QuietScope::~QuietScope()
{
    Singleton<Quiet>().IsOn = m_wasQuiet;
}

bool QuietScope::IsOpen()
{
    return Singleton<Quiet>().IsOn;
}

}
