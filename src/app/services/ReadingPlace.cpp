#include "app/services/ReadingPlace.h"

#include "api/QuietScope.h"
#include "app/services/AccountService.h"
#include "app/services/ContentService.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/storage/LocalStorageMgr.h"

namespace Plumvine::Services
{

ReadingPlace::ReadingPlace(
    Ref<AccountService> accountService, Ref<ContentService> contentService, Ref<LocalStorage::LocalStorageMgr> localStorageMgr)
    : m_accountService(std::move(accountService))
    , m_contentService(std::move(contentService))
    , m_localStorageMgr(std::move(localStorageMgr))
{
}

void ReadingPlace::Keep(int64_t novelId, int64_t episodeId, int64_t scriptId, int64_t orderId)
{
    if (scriptId >= 1 && (episodeId != m_place.EpisodeId || scriptId != m_place.ScriptId))
        Run(KeepAsync({novelId, episodeId, scriptId, orderId}));
}

// The novel comes from the cache, which has heard of this reading.
Task<> ReadingPlace::KeepAsync(LocalPlaceModel place)
{
    m_place = place;
    auto const novel = co_await m_contentService->GetContentNovel(place.NovelId, false);
    if (!novel.IsOk())
        co_return;
    place.ReadAt = novel.Value()->LastReadEpisode.ReadAt;
    if (auto const file = Filename(); !file.empty() && m_place.ScriptId == place.ScriptId)
        m_localStorageMgr->Save(file, place);
}

void ReadingPlace::Forget(int64_t episodeId)
{
    if (m_place.EpisodeId == episodeId)
        RemoveRecord();
}

Task<> ReadingPlace::SendAsync()
{
    using Network::WebServiceHelper::Quietly;

    // Most of the time there is no record, and to learn that takes no key.
    auto const file = Filename();
    if (file.empty() || m_localStorageMgr->GetLastSaveAt(file) == 0)
        co_return;
    auto const place = co_await m_localStorageMgr->LoadAsync<LocalPlaceModel>(file);
    if (!place)
        co_return;
    auto const novel = co_await Quietly([&] { return m_contentService->GetContentNovel(place->NovelId, true); });
    if (!novel.IsOk())
        co_return;
    auto const& last = novel.Value()->LastReadEpisode;
    if (last.Id == place->EpisodeId && last.ReadAt == place->ReadAt)
    {
        auto const send = [&]
        { return m_contentService->SetEpisodeTimelinePosition(place->NovelId, place->EpisodeId, place->ScriptId, place->OrderId); };
        if (!(co_await Quietly(send)).IsOk())
            co_return;
    }
    RemoveRecord();
}

void ReadingPlace::RemoveRecord()
{
    m_place = {};
    try
    {
        if (auto const file = Filename(); !file.empty())
            m_localStorageMgr->Remove(file);
    }
    catch (FileError const& error)
    {
        Log::Warning("the reading place is not removed: {}", error.what());
    }
}

std::string ReadingPlace::Filename() const
{
    auto const account = m_accountService->Account();
    return account && m_localStorageMgr && AppSettings::UseLocalStorage() ? account->UserId + "-place" : "";
}

}
