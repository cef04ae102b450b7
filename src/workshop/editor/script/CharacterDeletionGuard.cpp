#include "workshop/editor/script/CharacterDeletionGuard.h"

#include "api/workshop/WorkshopCalls.h"
#include "app/services/WorkshopService.h"
#include "engine/tasks/TaskSource.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/settings/WorkshopLimits.h"
#include "foundation/storage/LocalStorageMgr.h"
#include "ui/UIService.h"
#include "ui/dialogs/NoticeUIParameter.h"
#include "workshop/editor/script/ScriptChanges.h"
#include "workshop/editor/script/ScriptDocument.h"

#include <fmt/format.h>

namespace Plumvine::Workshop
{

namespace
{

constexpr int pageSize = 10;

bool Stages(IEpisodeScriptModel const& line, int64_t characterId)
{
    auto const* const spoken = line.As<CharacterScriptModel>();
    return spoken && spoken->CharacterId == characterId;
}

}

CharacterDeletionGuard::CharacterDeletionGuard(Ref<UIService> uiService, Ref<Services::WorkshopService> workshopService,
    Ref<LocalStorage::LocalStorageMgr> localStorageMgr, Ref<ScriptDocument> document, std::string userId, WorkshopEpisodeModel edited)
    : m_uiService(std::move(uiService))
    , m_workshopService(std::move(workshopService))
    , m_localStorageMgr(std::move(localStorageMgr))
    , m_document(std::move(document))
    , m_userId(std::move(userId))
    , m_episode(std::move(edited))
{
}

Task<bool> CharacterDeletionGuard::CanDeleteCharacterAsync(int64_t characterId, CancellationToken token)
{
    auto const usage = co_await FindUsageAsync(characterId, token);
    if (!usage.PartNumbers.empty())
        co_await ShowDeleteCharacterDeniedPopupAsync(usage.PartNumbers, token);
    co_return usage.IsFree;
}

Task<CharacterDeletionGuard::Usage> CharacterDeletionGuard::FindUsageAsync(int64_t characterId, CancellationToken token)
{
    auto const onServer = co_await GetCharacterEpisodeIdsAsync(characterId, token);
    if (!onServer.IsOk())
        co_return Usage();

    std::set<int64_t> usedBy(onServer.Value().begin(), onServer.Value().end());
    if (std::ranges::any_of(m_document->Items(), [&](auto const& line) { return Stages(line, characterId); }))
        usedBy.insert(m_episode.Id);
    if (usedBy.empty() && !AppSettings::UseLocalStorage())
        co_return Usage{.IsFree = true};

    auto const episodes = co_await FetchEpisodesAsync(token);
    Usage usage;
    for (auto const& episode : episodes.Items)
    {
        if (usedBy.contains(episode->Id) || co_await IsInDraftAsync(characterId, episode, token))
            usage.PartNumbers.insert(episode->PartNumber);
    }
    usage.IsFree = episodes.IsComplete && usedBy.empty() && usage.PartNumbers.empty();
    co_return usage;
}

Task<Result<List<int64_t>, ErrorCode>> CharacterDeletionGuard::GetCharacterEpisodeIdsAsync(int64_t characterId, CancellationToken token)
{
    token.ThrowIfCancelled();
    auto const ids = co_await Network::WebServiceHelper::CallGetCharacterEpisodeIdsAPI(characterId);
    token.ThrowIfCancelled();
    if (!ids.IsOk())
        co_return Error(ids.Error().Code);
    co_return Ok(ids.Value());
}

Task<CharacterDeletionGuard::Episodes> CharacterDeletionGuard::FetchEpisodesAsync(CancellationToken token)
{
    Episodes episodes;
    m_workshopService->ExpireEpisodes(m_episode.NovelId);
    for (int64_t cursor = 0; !episodes.IsComplete;)
    {
        auto const page = co_await m_workshopService->GetEpisodes(m_episode.NovelId, cursor, pageSize);
        token.ThrowIfCancelled();
        if (!page.IsOk() || (page.Value().HasNext && page.Value().LastIndex < cursor))
            break;
        episodes.Items.insert(episodes.Items.end(), page.Value().Items.begin(), page.Value().Items.end());
        episodes.IsComplete = !page.Value().HasNext;
        cursor = page.Value().LastIndex + 1;
    }
    co_return episodes;
}

Task<bool> CharacterDeletionGuard::IsInDraftAsync(int64_t characterId, Shared<WorkshopEpisodeModel> episode, CancellationToken token)
{
    if (!AppSettings::UseLocalStorage() || episode->Id == m_episode.Id)
        co_return false;
    auto const draft = co_await m_localStorageMgr->LoadAsync<LocalEpisodeModel>(
        Const::Workshop::Editor::LocalScriptFileName(m_userId, episode->Id), token);
    token.ThrowIfCancelled();
    co_return draft&& std::ranges::any_of(
        draft->Scripts, [&](auto const& entry) { return entry.Script && Stages(*entry.Script, characterId); });
}

Task<> CharacterDeletionGuard::ShowDeleteCharacterDeniedPopupAsync(std::set<int> partNumbers, CancellationToken token)
{
    TaskSource<> const closed;
    Callback<> const close(this, [closed] { closed.TrySetResult(); });
    m_uiService->ShowPopupUI<NoticePopup>({
        .MessageText = UIService::GetString("WORKSHOP_TEXT_ACTOR_DELETE_UNABLE", fmt::format("{}", fmt::join(partNumbers, ", "))),
        .OnClickConfirm = close,
        .OnClickCancel = close,
    });
    co_await closed.Get(token);
}

}
