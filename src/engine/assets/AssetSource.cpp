/*
 * Fetches the catalog or a bundle from a source that is either an address or a folder: if
 * Url::Parse accepts the place it goes over HTTP, otherwise it is read as a file. Both kinds of
 * bundle download end in Store, which checks the bytes before it writes them to the cache, so a
 * wrong or partial bundle is never stored. The asynchronous functions leave file reading, hashing
 * and parsing to workers.
 */
#include "engine/assets/AssetSource.h"

#include "engine/assets/AssetError.h"
#include "engine/http/HttpClient.h"
#include "engine/http/Url.h"
#include "engine/storage/DownloadCache.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Worker.h"

#include <fmt/format.h>

namespace Trellis::AssetSource
{

namespace
{

// Serves both as the length of one file read and as the slack in the reply limit.
constexpr uint64_t bytesPerStep = 1 << 20;

std::string PlaceOf(std::string_view source, std::string_view fileName)
{
    // The sources "a" and "a/" both give "a/f" for a file "f".
    return fmt::format("{}{}{}", source, source.ends_with('/') ? "" : "/", fileName);
}

HttpRequest RequestFor(std::string const& place, CatalogBundle const& bundle)
{
    // The room to spare lets a page that tells of an error arrive whole.
    return {.Address = place, .MayTakeLong = true, .MaximumReplySize = static_cast<int64_t>(bundle.Size + bytesPerStep)};
}

Bytes BodyOf(HttpResponse response, std::string_view place)
{
    try
    {
        // Turns a failed status into an HttpError, so that it leaves here as an AssetError that
        // names the place, like any other HTTP failure of the reply.
        response.EnsureSuccess();
        return std::move(response.Body);
    }
    catch (HttpError const& error)
    {
        throw AssetError(fmt::format("cannot download {}: {}", place, error.what()));
    }
}

Task<Bytes> FetchAsync(HttpRequest request, CancellationToken token)
{
    // Copied first, since the request is moved away before an error message could need its
    // address.
    auto const place = request.Address;
    co_return BodyOf(co_await HttpClient::SendAsync(std::move(request), token), place);
}

Task<Bytes> ReadInStepsAsync(Path file, uint64_t size, Callback<int64_t, int64_t> onProgress, CancellationToken token)
{
    Bytes bytes;
    bytes.reserve(size);
    while (bytes.size() < size)
    {
        // Each step goes to a worker with its own copies of file and offset, and the buffer is
        // touched only between steps. A size of 2.5 MiB takes three steps, of 1, 1 and 0.5 MiB; a
        // size of 0 takes none and reports no progress.
        auto const step = co_await RunOnWorker(
            [file, offset = bytes.size(), size] { return Files::ReadRange(file, offset, std::min(bytesPerStep, size - offset)); }, token);
        bytes.insert(bytes.end(), step.begin(), step.end());
        onProgress(std::ssize(bytes), static_cast<int64_t>(size));
    }
    co_return bytes;
}

void Store(ByteSpan bytes, CatalogBundle const& bundle, std::string_view place)
{
    // The size is compared first, which spares hashing bytes that cannot match.
    if (bytes.size() != bundle.Size || ContentHash(bytes) != bundle.Hash)
        throw AssetError(fmt::format("{} is not the bundle that the catalog names", place));
    Files::Write(DownloadCache::Folder() / bundle.FileName(), bytes, Files::Kind::Replaceable);
}

}

Task<std::shared_ptr<AssetCatalog const>> FetchCatalogAsync(std::string source, CancellationToken token)
{
    auto const place = PlaceOf(source, AssetCatalog::fileName);
    // Asks caches on the way to check with the server, since a stale catalog would name old
    // bundles.
    auto reading = Url::Parse(place) ? FetchAsync({.Address = place, .Headers = {{"Cache-Control", "no-cache"}}}, token)
                                     : Files::ReadAsync(place, token);
    auto text = co_await reading;
    co_return co_await RunOnWorker(
        [text = std::move(text), place] { return std::make_shared<AssetCatalog const>(AssetCatalog::Parse(AsText(text), place)); }, token);
}

Task<> DownloadAsync(std::string source, CatalogBundle bundle, Callback<int64_t, int64_t> onProgress, CancellationToken token)
{
    auto const place = PlaceOf(source, bundle.FileName());
    auto request = RequestFor(place, bundle);
    request.OnProgress = onProgress;
    // Only the branch that is taken runs, so the request is moved for an address alone. Progress
    // comes from the request there, and from the steps for a folder.
    auto reading = Url::Parse(place) ? FetchAsync(std::move(request), token) : ReadInStepsAsync(place, bundle.Size, onProgress, token);
    auto bytes = co_await reading;
    co_await RunOnWorker([bytes = std::move(bytes), bundle = std::move(bundle), place] { Store(bytes, bundle, place); }, token);
}

void DownloadBlocking(std::string const& source, CatalogBundle const& bundle)
{
    auto const place = PlaceOf(source, bundle.FileName());
    Store(Url::Parse(place) ? BodyOf(HttpClient::SendBlocking(RequestFor(place, bundle)), place) : Files::Read(place), bundle, place);
}

}
