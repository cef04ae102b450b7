#include "app/services/ReadingPlace.h"

#include "api/Quietly.h"
#include "api/novels/ContentEpisodeRepository.h"
#include "app/services/AccountService.h"
#include "app/services/ContentService.h"
#include "app/services/caches/Ask.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/storage/LocalStorageMgr.h"

namespace Plumvine::Services
{

using Network::WebServiceHelper::Quietly;

ReadingPlace::ReadingPlace(Ref<AccountService> accountService, Ref<ContentService> contentService,
    Ref<Network::IContentEpisodeRepository> contentEpisodeRepository, Ref<LocalStorage::LocalStorageMgr> localStorageMgr)
    : m_accountService(std::move(accountService))
    , m_contentService(std::move(contentService))
    , m_contentEpisodeRepository(std::move(contentEpisodeRepository))
    , m_localStorageMgr(std::move(localStorageMgr))
{
}

// The novel comes from the cache, which has heard of this reading; only premium novels are not in there.
Task<> ReadingPlace::BeginAsync(int64_t novelId, int64_t episodeId)
{
    m_place = {.NovelId = novelId, .EpisodeId = episodeId};
    auto const novel = co_await Quietly([&] { return m_contentService->GetContentNovel(novelId, false); });
    if (!novel.IsOk() || m_place.EpisodeId != episodeId)
        co_return;
    m_place.ReadAt = novel.Value()->LastReadEpisode.ReadAt;
    Save();
}

void ReadingPlace::Keep(int64_t scriptId, int64_t orderId)
{
    if (scriptId < 1 || scriptId == m_place.ScriptId)
        return;
    m_reachedAt = Network::Freshness::Now();
    m_place.ScriptId = scriptId;
    m_place.OrderId = orderId;
    Save();
}

void ReadingPlace::Forget(int64_t episodeId)
{
    if (m_place.EpisodeId != episodeId)
        return;
    m_place = {}; // A novel that comes late would bring the record back.
    RemoveRecord();
}

bool ReadingPlace::HasAged() const
{
    return m_place.ReadAt != DateTimeOffset() && HasRecord() && !Serves(m_reachedAt, Ask::UnlessJustRead);
}

Task<> ReadingPlace::SendAsync()
{
    if (!m_sending || m_sending->IsDone())
        m_sending.emplace([this] { return Quietly([this] { return SendKeptAsync(); }); });
    return m_sending->Get();
}

Task<> ReadingPlace::SendKeptAsync()
{
    // Most of the time there is no record, and to learn that takes no key.
    if (!HasRecord())
        co_return;
    auto const place = co_await m_localStorageMgr->LoadAsync<LocalPlaceModel>(Filename());
    if (!place)
        co_return;
    auto const novel = co_await m_contentService->GetContentNovel(place->NovelId, true);
    if (!novel.IsOk())
        co_return;
    auto const& last = novel.Value()->LastReadEpisode;
    if (last.Id == place->EpisodeId && last.ReadAt == place->ReadAt)
    {
        // Not through the service, which would read the episode again: all lists are read after this.
        auto const sent
            = co_await m_contentEpisodeRepository->SetEpisodeTimelinePosition(place->EpisodeId, place->ScriptId, place->OrderId);
        if (!sent.IsOk() && !IsRefusal(sent.Error()))
            co_return;
    }
    RemoveRecord();
}

bool ReadingPlace::HasRecord() const
{
    auto const file = Filename();
    return !file.empty() && m_localStorageMgr->GetLastSaveAt(file) != 0;
}

// Without the time of the reading, nobody could tell later whether the place still holds.
void ReadingPlace::Save() const
{
    if (auto const file = Filename(); !file.empty() && m_place.ScriptId >= 1 && m_place.ReadAt != DateTimeOffset())
        m_localStorageMgr->Save(file, m_place);
}

void ReadingPlace::RemoveRecord() const
{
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
