#pragma once

#include "core/Namespaces.h"
#include "engine/drawing/Texture.h"
#include "engine/tasks/Task.h"

#include <memory>
#include <string>

namespace Plumvine::Services::PhotoLibrary
{

// A picture of the device at its full size; null for a file that is missing or no picture. On the desktop that is any PNG or JPEG file.
Task<std::shared_ptr<Texture>> LoadImageAsync(std::string path, CancellationToken = {});

}
