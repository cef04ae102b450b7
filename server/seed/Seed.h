#pragma once

#include "engine/storage/Paths.h"
#include "server/store/State.h"

#include <optional>
#include <string>

namespace Plumvine::Server
{

// The files of server/library, with their times counted from now.
State MakeSampleState();

// That of all sample accounts.
std::string SamplePassword();

// Where the picture "banner-1.png" or "portrait-seoyun.png" would lie. Nothing for a name of another form.
std::optional<Path> SamplePictureFile(std::string const& name);

}
