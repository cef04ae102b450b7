/*
 * Downloads pictures, keeps them as textures in a cache and gives the default texture where there
 * is none. Fetch joins or starts the one request of an address and returns a cached picture
 * without waiting for it. The request runs on through Complete, FetchInternal and LoadImage, which
 * repaints or adds the cache entry and trims the cache to its budget. Textures that leave the
 * cache are destroyed, so the code looks a picture up again after each wait.
 */
#include "app/services/images/S3ImageProvider.h"

#include "engine/base/Log.h"
#include "engine/drawing/DownloadedPicture.h"
#include "engine/http/HttpClient.h"
#include "engine/tasks/Combinators.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Utf16.h"
#include "foundation/net/S3RequestHeader.h"

#include <numeric>

namespace Plumvine::Services
{

S3ImageProvider::S3ImageProvider(
    IServerConfiguration const& configuration, int cacheCapacity, std::shared_ptr<Texture> defaultTexture, PictureBudget budget)
    : m_storageConfiguration(configuration.AwsS3)
    , m_defaultTexture(std::move(defaultTexture))
    , m_budget(budget)
    , m_caches(cacheCapacity)
{
    m_caches.OnItemRemoved = [](std::string const&, std::shared_ptr<Texture>& texture) { texture->Destroy(); };
}

Task<std::shared_ptr<Texture>> S3ImageProvider::Fetch(std::string address, CancellationToken token)
{
    if (token.IsCancelled() || IsEmptyOrWhiteSpace(address))
        co_return m_defaultTexture;
    // This comes before the look into the cache, so that a cached picture is checked as well.
    auto const request = RequestOf(address);
    if (auto const cached = Cached(address))
        co_return cached;
    auto const texture = (co_await SuppressCancellation(request.Get(std::move(token)))).value_or(nullptr);
    // The texture may have been destroyed between the end of the download and this line.
    co_return IsAlive(texture) ? texture : m_defaultTexture;
}

std::shared_ptr<Texture> S3ImageProvider::Cached(std::string const& address)
{
    auto const texture = m_caches.Get(address).value_or(nullptr);
    // A destroyed texture counts as missing, which makes the next download create a new one.
    return IsAlive(texture) ? texture : nullptr;
}

// The download belongs to none of those who wait for it, so that no cancellation leaves the others without their picture.
S3ImageProvider::Request S3ImageProvider::RequestOf(std::string const& address)
{
    auto const [entry, isNew] = m_pendingRequests.try_emplace(address);
    // Copied before Complete runs, since that erases the entry and may do so before Run returns.
    auto const request = entry->second;
    if (isNew)
        Run(Complete(request, address));
    return request;
}

Task<> S3ImageProvider::Complete(Request request, std::string address)
{
    std::shared_ptr<Texture> texture;
    try
    {
        texture = (co_await SuppressCancellation(FetchInternal(address))).value_or(nullptr);
    }
    catch (std::exception const& error)
    {
        // The query of an address may hold a key.
        Log::Error("The picture {} cannot be loaded: {}", address.substr(0, address.find('?')), error.what());
    }
    // Erased before the result is set: a waiter that fetches the same address again then starts a
    // new request instead of joining the finished one.
    m_pendingRequests.erase(address);
    request.TrySetResult(std::move(texture));
}

Task<std::shared_ptr<Texture>> S3ImageProvider::FetchInternal(std::string address)
{
    PendingWork const work;
    co_await TakeTurn(Cached(address) ? &m_frameOfLastCheck : &m_frameOfLastDownload);

    auto const* const keys = m_storageConfiguration.AccessKeyId.empty() ? nullptr : &m_storageConfiguration;
    auto response = co_await HttpClient::SendAsync(S3::S3RequestHeader::BuildRequestHeader(keys, address), DestroyToken());
    response.EnsureSuccess();
    // Looked up anew, as the picture may have left the cache during the transfer. An unchanged
    // answer saves the decoding only while its texture is alive.
    if (auto const cached = Cached(address); cached && response.IsFromCache)
        co_return cached;
    co_return co_await LoadImage(std::move(address), std::move(response.Body));
}

Task<std::shared_ptr<Texture>> S3ImageProvider::LoadImage(std::string address, Bytes bytes)
{
    auto bitmap = co_await DownloadedPicture::DecodeAsync(std::move(bytes), m_budget.MaxSide, DestroyToken());
    if (!bitmap)
        co_return nullptr;

    co_await TakeTurn(&m_frameOfLastImage);
    auto texture = Cached(address);
    if (texture)
    {
        // The texture object stays the same, so those who hold it get the new picture without
        // another fetch.
        texture->Repaint(std::move(*bitmap));
    }
    else
    {
        texture = Texture::Create(std::move(*bitmap));
        m_caches.Put(address, texture);
    }
    KeepWithinBudget();
    co_return texture;
}

// A picture that a view holds would go blank, so the others go first.
void S3ImageProvider::KeepWithinBudget()
{
    // Four bytes a pixel: a picture of 2048 by 2048 takes 16 MiB, so a budget of 64 MiB holds four
    // and a fifth pushes one out. The last picture stays even if it alone is over the budget.
    auto const bytes = [](int64_t sum, auto const& entry) { return sum + int64_t{4} * entry.second->Width() * entry.second->Height(); };
    while (m_caches.Count() > 1 && std::accumulate(m_caches.begin(), m_caches.end(), int64_t{0}, bytes) > m_budget.CacheBytes)
    {
        // A count of one means that nobody but the cache holds the texture.
        auto const unused = std::ranges::find_if(m_caches, [](auto const& entry) { return entry.second.use_count() == 1; });
        m_caches.Remove(std::string((unused != m_caches.end() ? unused : m_caches.begin())->first), true);
    }
}

// Starting a transfer, and handing a picture to the graphics device, both cost the main thread. One a frame keeps a list scrolling
// smoothly.
Task<> S3ImageProvider::TakeTurn(int64_t* frameOfLastTurn)
{
    // A loop, because several may wake in the same frame: the first takes the turn and the others
    // wait for another frame.
    while (*frameOfLastTurn == Time::FrameCount())
        co_await Frame::Next(DestroyToken());
    *frameOfLastTurn = Time::FrameCount();
}

}
