#pragma once

#include "core/List.h"
#include "core/Result.h"
#include "foundation/enums/ErrorCode.h"
#include "models/workshop/WorkshopEpisodeModel.h"
#include "workshop/characters/library/IDeleteCharacterHandler.h"

#include <optional>
#include <set>
#include <vector>

namespace Corvelle::UI
{
class UIService;
}

namespace Corvelle::LocalStorage
{
class LocalStorageMgr;
}

namespace Plumvine::Services
{
class WorkshopService;
}

namespace Plumvine::Workshop
{

class ScriptDocument;

// Keeps a character from being deleted while an episode of the novel has it: on the server, in the editor or in a draft. A failed
// request refuses too.
class CharacterDeletionGuard final : public Object, public IDeleteCharacterHandler
{
public:
    CharacterDeletionGuard(Ref<UIService>, Ref<Services::WorkshopService>, Ref<LocalStorage::LocalStorageMgr>, Ref<ScriptDocument>,
        std::string userId, WorkshopEpisodeModel edited);

    Task<bool> CanDeleteCharacterAsync(int64_t characterId, CancellationToken) override;

private:
    struct Usage
    {
        bool IsFree = false;
        std::set<int> PartNumbers;
    };

    struct Episodes
    {
        std::vector<Shared<WorkshopEpisodeModel>> Items;
        bool IsComplete = false;
    };

    Task<Usage> FindUsageAsync(int64_t characterId, CancellationToken);
    Task<Result<List<int64_t>, ErrorCode>> GetCharacterEpisodeIdsAsync(int64_t characterId, CancellationToken);
    Task<Episodes> FetchEpisodesAsync(CancellationToken);
    Task<bool> IsInDraftAsync(int64_t characterId, Shared<WorkshopEpisodeModel>, CancellationToken);
    Task<> ShowDeleteCharacterDeniedPopupAsync(std::set<int> partNumbers, CancellationToken);

    Ref<UIService> m_uiService;
    Ref<Services::WorkshopService> m_workshopService;
    Ref<LocalStorage::LocalStorageMgr> m_localStorageMgr;
    Ref<ScriptDocument> m_document;
    std::string m_userId;
    WorkshopEpisodeModel m_episode;
};

}
