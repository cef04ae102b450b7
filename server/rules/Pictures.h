#pragma once

#include "server/Call.h"

#include <optional>
#include <string>

namespace Plumvine::Server::Pictures
{

// Empty for an empty name.
std::string Address(Call const&, std::string const& name);

// Stores the file part of the request, a PNG or JPEG, and drops the picture that the name had. The new name is never an old one, since
// the app keeps pictures by their address.
void Replace(Call&, std::string& name, std::string const& partName, ErrorCode whenTooLarge = ErrorCode::INVALID_PARAM);

std::optional<Response> Serve(Call const&, std::string const& name);

}
