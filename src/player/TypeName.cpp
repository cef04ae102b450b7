/*
 * Shortens a demangled type name; searching only before the first '<' turns A::B<C::D> into
 * B<C::D>.
 */
#include "player/TypeName.h"

#include <boost/core/demangle.hpp>

namespace Plumvine::Episode
{

std::string SimpleNameOf(std::type_info const& type)
{
    auto const name = boost::core::demangle(type.name());
    auto const lastColon = name.rfind(':', name.find('<'));
    return lastColon == std::string::npos ? name : name.substr(lastColon + 1);
}

}
