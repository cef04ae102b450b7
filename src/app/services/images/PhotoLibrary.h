#pragma once

#include "core/Namespaces.h"
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Texture.h"
#include "engine/tasks/Task.h"

#include <memory>
#include <string>

// The pictures of the device; on the desktop that is any PNG or JPEG file. They come upright, and no longer than 4096 pixels.
namespace Plumvine::Services::PhotoLibrary
{

// For a worker. Nothing for a file that can't be read, is no picture or is far larger than any photo.
std::optional<Bitmap> Load(std::string const& path);

// Null in those cases. It is for showing, and has half that length: handing a whole photo to the graphics device would hold up the frame.
Task<std::shared_ptr<Texture>> LoadImageAsync(std::string path, CancellationToken = {});

}
