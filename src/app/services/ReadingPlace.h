#pragma once

#include "api/Freshness.h"
#include "api/Repositories.h"
#include "engine/base/Describe.h"
#include "engine/format/DateTime.h"
#include "engine/tasks/TaskSource.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Corvelle::LocalStorage
{
class LocalStorageMgr;
}

namespace Plumvine::Services
{

class AccountService;
class ContentService;

struct LocalPlaceModel
{
    int64_t NovelId = 0;
    int64_t EpisodeId = 0;
    int64_t ScriptId = 0;
    int64_t OrderId = 0;
    DateTimeOffset ReadAt; // When the novel was last read, as the server had it then.

    TRELLIS_DESCRIBE(LocalPlaceModel, NovelId, EpisodeId, ScriptId, OrderId, ReadAt)
};

// Where the reader stands in an episode. It reaches the server when they leave the episode; until then it is kept on this device, in case
// the app ends before, or the server can't be reached.
class ReadingPlace final : public Object
{
public:
    ReadingPlace(Ref<AccountService>, Ref<ContentService>, Ref<Network::IContentEpisodeRepository>, Ref<LocalStorage::LocalStorageMgr>);

    // When the lines of the episode have come, which the server counts as reading it.
    Task<> BeginAsync(int64_t novelId, int64_t episodeId);

    // With every line that is reached. A script id below 1 is none.
    void Keep(int64_t scriptId, int64_t orderId);

    // The server has the place in this episode, or needs none.
    void Forget(int64_t episodeId);

    // Whether the last line was reached so long ago that the account may have read on elsewhere since.
    bool HasAged() const;

    // Sends the place that this account has left here, if any, unless it has read the novel elsewhere since. No dialog tells of a failed
    // request. The next call tries again, unless the server has refused the place.
    Task<> SendAsync();

private:
    Task<> SendKeptAsync();
    bool HasRecord() const;
    void Save() const;
    void RemoveRecord() const;
    std::string Filename() const; // Empty when nothing is to be kept.

    Ref<AccountService> m_accountService;
    Ref<ContentService> m_contentService;
    Ref<Network::IContentEpisodeRepository> m_contentEpisodeRepository;
    Ref<LocalStorage::LocalStorageMgr> m_localStorageMgr;
    LocalPlaceModel m_place;
    Network::ReadMark m_reachedAt;
    std::optional<SharedTask<>> m_sending;
};

}
