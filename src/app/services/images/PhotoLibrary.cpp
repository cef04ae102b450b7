#include "app/services/images/PhotoLibrary.h"

#include "engine/drawing/Bitmap.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Worker.h"

namespace Plumvine::Services::PhotoLibrary
{

Task<std::shared_ptr<Texture>> LoadImageAsync(std::string path, CancellationToken token)
{
    auto const load = [path]
    {
        auto const content = Files::ReadIfExists(path);
        return content ? Bitmap::Decode(*content) : std::nullopt;
    };
    auto bitmap = co_await RunOnWorker(load, std::move(token));
    co_return bitmap ? Texture::Create(std::move(*bitmap)) : nullptr;
}

}
