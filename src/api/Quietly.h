#pragma once

#include "core/Namespaces.h"
#include "engine/tasks/TaskContext.h"

namespace Plumvine::Network::WebServiceHelper
{

// For a refresh that the app can do without: none of the failures that it meets opens a dialog, unless the sign-in is over.
auto Quietly(auto const& call)
{
    TaskContextScope const scope({TaskContext::Current().Whom, true});
    return call();
}

}
