#pragma once

#include <string>
#include <typeinfo>

namespace Plumvine::Episode
{

// The name of a class without its namespaces.
std::string SimpleNameOf(std::type_info const&);

}
