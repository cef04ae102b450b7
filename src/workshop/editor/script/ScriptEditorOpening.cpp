#include "workshop/editor/script/ScriptEditorOpening.h"

#include "app/services/AccountService.h"
#include "app/services/WorkshopService.h"
#include "core/App.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/settings/WorkshopLimits.h"
#include "foundation/storage/LocalStorageMgr.h"
#include "workshop/editor/script/ScriptChanges.h"

namespace Plumvine::Workshop
{

Task<std::optional<WorkShopEpisodeScriptEditorViewParameter>> LoadScriptEditorParameter(
    std::string novelTitle, int64_t episodeId, CancellationToken token)
{
    token.ThrowIfCancelled();
    auto const workshop = App::Get<Services::WorkshopService>();
    auto const episode = co_await workshop->GetEpisode(episodeId, true);
    token.ThrowIfCancelled();
    if (!episode.IsOk())
        co_return std::nullopt;
    auto const lines = co_await workshop->GetScripts(episodeId);
    token.ThrowIfCancelled();
    if (!lines.IsOk())
        co_return std::nullopt;

    WorkShopEpisodeScriptEditorViewParameter parameter{
        std::move(novelTitle), *episode.Value(), lines.Value().CursorPosition, lines.Value().Scripts, std::nullopt};
    auto const account = App::Get<Services::AccountService>()->Account();
    if (!account || account->UserId.empty() || !AppSettings::UseLocalStorage())
        co_return parameter;

    auto const storage = App::Get<LocalStorage::LocalStorageMgr>();
    auto const name = Const::Workshop::Editor::LocalScriptFileName(account->UserId, episodeId);
    auto const writtenAt = storage->GetLastSaveAt(name);
    if (writtenAt == 0)
        co_return parameter;
    auto draft = co_await storage->LoadAsync<LocalEpisodeModel>(name, token);
    token.ThrowIfCancelled();
    if (draft)
        draft->IsOvertaken = writtenAt <= lines.Value().UpdatedAt && !Follows(*draft, parameter.Scripts);
    parameter.CursorPosition = draft ? draft->CursorPosition : 0;
    parameter.LocalData = std::move(draft);
    co_return parameter;
}

}
