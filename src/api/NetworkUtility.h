#pragma once

#include "core/Namespaces.h"

#include <string>

namespace Plumvine::Network
{

namespace NetworkUtility
{

// What the server gets in place of a password.
std::string HashPassword(std::string_view);

}

}
