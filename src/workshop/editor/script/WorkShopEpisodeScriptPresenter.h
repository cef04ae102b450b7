#pragma once

#include "engine/objects/Object.h"
#include "models/scripts/EpisodeScriptModel.h"
#include "models/workshop/WorkshopEpisodeModel.h"
#include "workshop/editor/common/IUsedIllustrationHandler.h"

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
class CharacterService;
class IllustrationService;
class WorkshopService;
}

namespace Plumvine::Workshop
{

class CharacterDeletionGuard;
class EditorAssets;
class EpisodeTitle;
class IDeleteCharacterHandler;
class LineNavigator;
class ScriptDocument;
class ScriptStore;

// Owns and connects the parts of one editor; none of them knows a view.
class WorkShopEpisodeScriptPresenter final : public Object, public IUsedIllustrationHandler
{
public:
    WorkShopEpisodeScriptPresenter(Ref<UIService> const&, Ref<LocalStorage::LocalStorageMgr> const&, Ref<Services::CharacterService>,
        Ref<Services::WorkshopService> const&, Ref<Services::IllustrationService>, std::string const& userId, WorkshopEpisodeModel const&,
        std::string novelTitle);

    UIService& Service() const { return *m_uiService; }
    std::string const& NovelTitle() const { return m_novelTitle; }
    int64_t NovelId() const { return m_novelId; }
    int64_t EpisodeId() const { return m_episodeId; }

    ScriptDocument& Document() const { return *m_document; }
    ScriptStore& Store() const { return *m_store; }
    EditorAssets& Assets() const { return *m_assets; }
    EpisodeTitle& Title() const { return *m_title; }
    LineNavigator& Navigator() const { return *m_navigator; }
    Ref<IDeleteCharacterHandler> DeleteCharacterHandler() const;

    // False when the line was not taken. A full script says so in a notice.
    bool Insert(int index, IEpisodeScriptModel const&) const;

    List<IllustrationModel> Illustrations() const override;
    Task<Result<bool>> IsUsedIllustration(int64_t illustId) const override;

private:
    void OnRetired() override;

    Ref<UIService> m_uiService;
    Ref<Services::WorkshopService> m_workshopService;
    std::string m_novelTitle;
    int64_t m_novelId;
    int64_t m_episodeId;
    Owned<ScriptDocument> m_document;
    Owned<ScriptStore> m_store;
    Owned<EditorAssets> m_assets;
    Owned<EpisodeTitle> m_title;
    Owned<CharacterDeletionGuard> m_deletionGuard;
    Owned<LineNavigator> m_navigator;
};

}
