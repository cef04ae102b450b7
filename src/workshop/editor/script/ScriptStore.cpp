#include "workshop/editor/script/ScriptStore.h"

#include "app/services/WorkshopService.h"
#include "engine/base/Guards.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/settings/WorkshopLimits.h"
#include "foundation/storage/LocalStorageMgr.h"
#include "workshop/editor/script/MergeScripts.h"

namespace Plumvine::Workshop
{

ScriptStore::ScriptStore(Ref<ScriptDocument> document, Ref<Services::WorkshopService> workshopService,
    Ref<LocalStorage::LocalStorageMgr> localStorageMgr, std::string_view userId, int64_t episodeId)
    : m_document(std::move(document))
    , m_workshopService(std::move(workshopService))
    , m_localStorageMgr(AppSettings::UseLocalStorage() ? std::move(localStorageMgr) : nullptr)
    , m_filename(Const::Workshop::Editor::LocalScriptFileName(userId, episodeId))
    , m_episodeId(episodeId)
{
}

std::vector<ManagedEpisodeScriptModel> ScriptStore::ModifiedScripts() const
{
    return ScriptChanges(m_savedScripts, m_document->Lines());
}

SetScriptsResult ScriptStore::LoadScripts(
    List<ManagedEpisodeScriptModel> const& currents, std::optional<LocalEpisodeModel> const& draft, int64_t cursor)
{
    if (auto const result = SetScripts(currents); result != SetScriptsResult::Ok)
        return result;
    auto const merged = draft ? MergeScripts(SavedLines(), *draft, cursor) : std::nullopt;
    m_ownsDraft = merged.has_value();
    if (merged)
        LoadDocument(merged->Lines, merged->CursorPosition, merged->Lines != SavedLines());
    else
        LoadDocument(SavedLines(), cursor, false);
    return SetScriptsResult::Ok;
}

Task<std::optional<SetScriptsResult>> ScriptStore::SaveData(CancellationToken token)
{
    if (m_isSaving)
        co_return std::nullopt;
    WillWriteDraft();
    if (!m_document->Modified().Value())
        co_return std::nullopt;
    auto const saving = Hold(m_isSaving);
    if (auto const changes = ModifiedScripts(); !changes.empty())
    {
        // The request may end the sign-in, and the editor with it.
        co_await SaveLocalData();
        token.ThrowIfCancelled();
        m_savedScripts.Unconfirmed.insert(m_savedScripts.Unconfirmed.end(), changes.begin(), changes.end());
        KnownDigests().push_back(DigestOf(m_document->Lines()));
        auto const reply = co_await m_workshopService->SaveScripts(m_episodeId, m_document->CursorPosition(), changes);
        token.ThrowIfCancelled();
        if (!reply.IsOk())
            co_return std::nullopt;
        if (auto const result = SetScripts(reply.Value()); result != SetScriptsResult::Ok)
            co_return result;
    }
    UpdateScriptsAfterSave();
    co_return SetScriptsResult::Ok;
}

void ScriptStore::StartAutosave(SceneObject& attachObject)
{
    if (m_localStorageMgr)
        m_localStorageMgr->Subscribe<LocalEpisodeModel>(attachObject, m_filename, this, [this] { return PrepareDraft(); }, autosaveSeconds);
}

Task<bool> ScriptStore::SaveLocalData()
{
    try
    {
        if (auto const draft = m_localStorageMgr ? PrepareDraft() : std::nullopt)
            co_await m_localStorageMgr->SaveAsync(m_filename, *draft);
        co_return true;
    }
    catch (FileError const& error)
    {
        Log::Error("the draft is not saved: {}", error.what());
        co_return false;
    }
}

SetScriptsResult ScriptStore::SetScripts(List<ManagedEpisodeScriptModel> const& scripts)
{
    auto lines = LinesOf(scripts);
    if (lines.empty())
        return SetScriptsResult::EmptyScripts;
    m_savedScripts = {.Lines = std::move(lines)};
    m_knownDigests.clear();
    return SetScriptsResult::Ok;
}

void ScriptStore::UpdateScriptsAfterSave()
{
    LoadDocument(SavedLines(), m_document->CursorPosition(), false);
    RemoveDraft();
}

void ScriptStore::LoadDocument(std::vector<IEpisodeScriptModel> lines, int64_t cursor, bool isModified)
{
    auto const takenOrderId = std::ranges::max_element(SavedLines(), {}, &IEpisodeScriptModel::OrderId)->OrderId();
    m_document->Load(std::move(lines), cursor, takenOrderId, isModified);
}

std::vector<std::string>& ScriptStore::KnownDigests()
{
    if (m_knownDigests.empty())
        m_knownDigests.push_back(DigestOf(SavedLines()));
    return m_knownDigests;
}

std::optional<LocalEpisodeModel> ScriptStore::CreateLocalData()
{
    auto changes = ModifiedScripts();
    if (changes.empty())
        return std::nullopt;
    // A line that was deleted, saved and brought back still has the id that the server has forgotten.
    for (auto& change : changes)
    {
        if (change.State == EpisodeScriptState::ADDED)
            change.Script = EpisodeScriptUtility::With(*change.Script, -1);
    }
    auto relinked = RelinkedOrderIds(m_savedScripts, changes);
    return LocalEpisodeModel{m_episodeId, m_document->CursorPosition(), std::move(changes), std::move(relinked), KnownDigests()};
}

// Changes that were taken back must not return at the next opening. A draft that was rejected or not read is somebody's only copy.
std::optional<LocalEpisodeModel> ScriptStore::PrepareDraft()
{
    WillWriteDraft();
    auto draft = CreateLocalData();
    if (draft)
        m_ownsDraft = true;
    else if (m_ownsDraft)
        RemoveDraft();
    return draft;
}

void ScriptStore::RemoveDraft()
{
    m_ownsDraft = false;
    try
    {
        if (m_localStorageMgr)
            m_localStorageMgr->Remove(m_filename);
    }
    catch (FileError const& error)
    {
        Log::Warning("the draft is not removed: {}", error.what());
    }
}

}
