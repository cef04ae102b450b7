#pragma once

#include "core/List.h"
#include "models/scripts/EpisodeScriptModel.h"
#include "ui/kit/Presenter.h"

namespace Plumvine
{
class AppTableMgr;
}

namespace Plumvine::Services
{
class SaveLocalData;
}

namespace Plumvine::Workshop
{

class EditorAssets;

struct EpisodeScriptEditorBottomState
{
    int64_t SelectedCharacterId = 0; // Who speaks the next line; 0 is the narration.
    List<int64_t> LatestList; // The novel's characters, the one used last first.

    bool operator==(EpisodeScriptEditorBottomState const&) const = default;
};

class EpisodeScriptEditorBottomPresenter final : public Presenter<EpisodeScriptEditorBottomState>
{
public:
    EpisodeScriptEditorBottomPresenter(
        Ref<EditorAssets>, Ref<AppTableMgr>, Ref<Services::SaveLocalData>, int64_t novelId, int64_t episodeId);

    // After the characters were fetched. The order changes here alone, so that the strip holds still while the author writes.
    void Load();

    // Keeps the order for the next time; a speaker who has been deleted gives way to the narration.
    void Refresh();

    // Makes this character the speaker.
    void UpdateItem(int64_t characterId);

    // A character with a blank text enters without a word.
    IEpisodeScriptModel MakeLine(std::string message) const;

private:
    void Save();
    void SortByUse(std::vector<int64_t>&) const;

    Ref<EditorAssets> m_assets;
    Ref<AppTableMgr> m_tables;
    Ref<Services::SaveLocalData> m_saveLocalData;
    int64_t m_novelId;
    int64_t m_episodeId;
    std::string m_prefsKey;
};

}
