/*
 * Turns a picture file into a bitmap whose longer side is limited. Load does this where it is
 * called; LoadImageAsync does it on a worker with the smaller limit and makes the texture once the
 * worker is done.
 */
#include "app/services/images/PhotoLibrary.h"

#include "engine/base/Log.h"
#include "engine/drawing/Photo.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Worker.h"

namespace Plumvine::Services::PhotoLibrary
{

namespace
{

constexpr int longestLoadedSide = 4096;
constexpr int longestShownSide = 2048;
// This is 134,217,728 bytes; a file of exactly that size is still read.
constexpr uintmax_t largestFile = uintmax_t{128} << 20;

std::optional<Bitmap> Read(std::string const& path, int longestSide)
{
    // No more is read than the size tells: a device, a pipe or a file of /proc might never end.
    std::error_code failure;
    // With the error code a missing file is reported here without an exception, so the catch below
    // is left with failures of the read itself.
    auto const size = std::filesystem::file_size(path, failure);
    if (size > largestFile || failure)
        return std::nullopt;
    try
    {
        return Photo::Decode(Files::ReadRange(path, 0, size), longestSide);
    }
    catch (FileError const& error)
    {
        Log::Warning("{}", error.what());
        return std::nullopt;
    }
}

}

std::optional<Bitmap> Load(std::string const& path)
{
    return Read(path, longestLoadedSide);
}

Task<std::shared_ptr<Texture>> LoadImageAsync(std::string path, CancellationToken token)
{
    auto bitmap = co_await RunOnWorker([path] { return Read(path, longestShownSide); }, std::move(token));
    co_return bitmap ? Texture::Create(std::move(*bitmap)) : nullptr;
}

}
