/*
 * Keeps one shared state with the source or content folder, the catalog in use, the catalog last
 * found and the running downloads. A check puts a newer catalog aside, an update puts it in use
 * and stores it for the next run, and downloads and opens look up their keys in the catalog in
 * use. An open hands out an AssetFile and fetches its bundle first if that is missing. Setting a
 * source or folder starts the state afresh.
 */
#include "engine/assets/AssetDelivery.h"

#include "engine/assets/AssetSource.h"
#include "engine/assets/ContentFolder.h"
#include "engine/base/Log.h"
#include "engine/base/Shutdown.h"
#include "engine/storage/DownloadCache.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Frame.h"
#include "engine/tasks/TaskSource.h"
#include "engine/tasks/Worker.h"

#include <algorithm>
#include <map>

namespace Trellis::AssetDelivery
{

namespace
{

// Shared by all who wait for one bundle, and given up when the last of them does.
class Download : public Object
{
public:
    void Start(std::string const& source, CatalogBundle const& bundle)
    {
        auto const note
            = [this](int64_t received, int64_t total) { m_fraction = static_cast<float>(received) / static_cast<float>(total); };
        m_outcome.Follow(AssetSource::DownloadAsync(source, bundle, {this, note}, DestroyToken()));
    }

    bool IsDone() const { return m_outcome.IsDone(); }

    // Each waiter polls once a frame with a token of its own, so one can give up without stopping
    // the others. The last line passes a failure of the download on to all who are still waiting.
    Task<> WaitAsync(Callback<float> progress, CancellationToken token)
    {
        while (!IsDone())
        {
            progress(m_fraction);
            co_await Frame::Next(token);
        }
        co_await m_outcome.Get();
    }

private:
    TaskSource<> m_outcome;
    float m_fraction = 0;
};

struct State
{
    std::string Source;
    Path ContentFolder = Paths::Content(); // Empty when there is a source.
    std::shared_ptr<AssetCatalog const> Catalog;
    std::shared_ptr<AssetCatalog const> FoundCatalog;
    // Weak, so that the waiters alone keep a download alive; an owning pointer here would keep it
    // running after the last one left.
    std::map<std::string, std::weak_ptr<Owned<Download>>> Downloads;

    bool IsInPlace() const { return !ContentFolder.empty(); }
};

Path StoredCatalogFile()
{
    return Paths::Cache() / AssetCatalog::fileName;
}

// A missing or broken file counts as an empty catalog, so a damaged cache costs a new check and
// not the start of the app.
AssetCatalog ReadStoredCatalog()
{
    try
    {
        if (auto const text = Files::ReadIfExists(StoredCatalogFile()))
            return AssetCatalog::Parse(AsText(*text), StoredCatalogFile().string());
    }
    catch (std::runtime_error const& error)
    {
        Log::Warning("{}", error.what());
    }
    return AssetCatalog();
}

// Made at the first use, so calls work without InitializeAsync. Callers keep the returned pointer
// while they use a bundle from it, because an update may replace the catalog meanwhile.
std::shared_ptr<AssetCatalog const> Catalog()
{
    auto& state = Singleton<State>();
    if (!state.Catalog)
        state.Catalog = std::make_shared<AssetCatalog>(
            state.IsInPlace() ? AssetCatalog(ContentFolder::Scan(state.ContentFolder)) : ReadStoredCatalog());
    return state.Catalog;
}

// Only the size is compared, which is quick; AssetFile checks the hash when it reads. A bundle
// without assets has nothing to fetch.
bool IsOnDevice(CatalogBundle const& bundle)
{
    return Singleton<State>().IsInPlace() || bundle.Assets.empty()
        || Files::Size(DownloadCache::Folder() / bundle.FileName()) == bundle.Size;
}

std::shared_ptr<Owned<Download>> StartOrJoinDownload(CatalogBundle const& bundle)
{
    auto& state = Singleton<State>();
    auto& entry = state.Downloads[bundle.FileName()];
    auto download = entry.lock();
    // A finished download is not joined: the bundle is missing again or still, so its old outcome,
    // perhaps a failure, would be no answer.
    if (!download || (*download)->IsDone())
    {
        entry = download = std::make_shared<Owned<Download>>(Make<Download>());
        (*download)->Start(state.Source, bundle);
    }
    return download;
}

// As a worker's answer, this comes in a later frame without waiting for a picture in between.
Task<> AnswerLaterAsync(CancellationToken token)
{
    return RunOnWorker([] {}, std::move(token));
}

}

void SetSource(std::string folderOrAddress)
{
    // Replacing the whole state also drops both catalogs, which belong to the former source.
    Singleton<State>() = {.Source = std::move(folderOrAddress), .ContentFolder = {}};
}

void UseInPlace(Path contentFolder)
{
    Singleton<State>() = {.ContentFolder = std::move(contentFolder)};
}

Task<> InitializeAsync(CancellationToken token)
{
    co_await AnswerLaterAsync(token);
    Catalog();
}

Task<std::optional<std::string>> CheckForUpdateAsync(CancellationToken token)
{
    auto& state = Singleton<State>();
    if (state.IsInPlace())
    {
        co_await AnswerLaterAsync(token);
        co_return std::nullopt;
    }
    auto const found = co_await AssetSource::FetchCatalogAsync(state.Source, token);
    // Finding the version already in use clears an earlier find, so a later update does nothing.
    state.FoundCatalog = found->Version() == Catalog()->Version() ? nullptr : found;
    co_return state.FoundCatalog ? std::optional(found->Version()) : std::nullopt;
}

Task<> UpdateCatalogAsync(CancellationToken token)
{
    auto& state = Singleton<State>();
    // Taken out at once, so a second call does not apply the same catalog again.
    auto const found = std::exchange(state.FoundCatalog, nullptr);
    if (!found)
        co_return co_await AnswerLaterAsync(token);

    // In use from here on, before the worker has stored it. Files opened earlier hold the old
    // catalog themselves.
    state.Catalog = found;
    co_await RunOnWorker(
        [found]
        {
            // Stored before the old bundles go: if the app stops in between, some unlisted files
            // remain, but the stored catalog does not list bundles just deleted.
            Files::WriteText(StoredCatalogFile(), found->ToText(), Files::Kind::Replaceable);
            found->RemoveOtherBundles(DownloadCache::Folder());
        },
        token);
}

Task<std::vector<std::string>> KeysOfLabelAsync(std::string label, CancellationToken token)
{
    co_await AnswerLaterAsync(token);
    auto const catalog = Catalog();
    std::vector<std::string> keys;
    for (auto const& bundle : catalog->Bundles())
    {
        if (std::ranges::count(bundle.Labels, label) > 0)
            keys.push_back(bundle.Key());
    }
    co_return keys;
}

Task<uint64_t> DownloadSizeAsync(std::string key, CancellationToken token)
{
    co_await AnswerLaterAsync(token);
    auto const catalog = Catalog();
    auto const& bundle = *catalog->Locate(key).Bundle;
    co_return IsOnDevice(bundle) ? 0 : bundle.Size;
}

Task<> DownloadAsync(std::string key, Callback<float> progress, CancellationToken token)
{
    PendingWork const pending;
    co_await AnswerLaterAsync(token);
    // This pointer keeps the bundle below valid across the wait, even if an update changes the
    // catalog.
    auto const catalog = Catalog();
    if (auto const& bundle = *catalog->Locate(key).Bundle; !IsOnDevice(bundle))
    {
        auto const download = StartOrJoinDownload(bundle);
        co_await (*download)->WaitAsync(progress, token);
    }
    // Reported also when nothing had to be downloaded, so a progress display always completes on
    // success.
    progress(1);
}

Task<AssetFile> OpenAsync(std::string key, Callback<float> progress, CancellationToken token)
{
    // Made before the download, so an unknown key or the key of a bundle fails without fetching
    // anything.
    AssetFile file(Catalog(), key, Singleton<State>().ContentFolder);
    if (!IsOnDevice(file.Bundle()))
        co_await DownloadAsync(key, progress, token);
    co_return file;
}

AssetFile OpenBlocking(std::string const& key)
{
    auto const& state = Singleton<State>();
    AssetFile file(Catalog(), key, state.ContentFolder);
    // Goes straight to the source and does not join a download of the same bundle that is already
    // running.
    if (!IsOnDevice(file.Bundle()))
        AssetSource::DownloadBlocking(state.Source, file.Bundle());
    return file;
}

}
