#include "workshop/editor/screen/EpisodeScriptEditorBottomPresenter.h"

#include "app/services/SaveLocalData.h"
#include "engine/base/Ascii.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/RecentUseKeys.h"
#include "foundation/tables/AnimationFacialTable.h"
#include "foundation/tables/AnimationMotionTable.h"
#include "foundation/tables/AppTableMgr.h"
#include "workshop/editor/script/EditorAssets.h"

#include <fmt/format.h>

#include <algorithm>

namespace Plumvine::Workshop
{

namespace
{

constexpr std::string_view PREFS_KEY = Const::RecentUseKeys::SPEAKERS;
constexpr char PREFS_SPLIT = '|';

std::vector<int64_t> ParseIds(std::string_view text)
{
    std::vector<int64_t> ids;
    for (auto const piece : Split(text, PREFS_SPLIT))
    {
        if (auto const id = ParseNumber<int64_t>(piece))
            ids.push_back(*id);
    }
    return ids;
}

int64_t IdOrFirst(auto const& table, int64_t id)
{
    auto const row = table.HasIndex(id) ? table.Get(id) : table.FirstOrDefault();
    return row ? row->index : 0;
}

}

EpisodeScriptEditorBottomPresenter::EpisodeScriptEditorBottomPresenter(
    Ref<EditorAssets> assets, Ref<AppTableMgr> tables, Ref<Services::SaveLocalData> saveLocalData, int64_t novelId, int64_t episodeId)
    : m_assets(std::move(assets))
    , m_tables(std::move(tables))
    , m_saveLocalData(std::move(saveLocalData))
    , m_novelId(novelId)
    , m_episodeId(episodeId)
    , m_prefsKey(episodeId == -1 ? std::string(PREFS_KEY) : fmt::format("{}_{}", PREFS_KEY, episodeId))
{
}

void EpisodeScriptEditorBottomPresenter::Load()
{
    std::vector<int64_t> ids;
    for (auto const& character : m_assets->Characters())
        ids.push_back(character->Id);

    auto const saved = ParseIds(Preferences::GetString(m_prefsKey));
    for (size_t position = 0; position < std::min(saved.size(), ids.size()); ++position)
    {
        auto const place = ids.begin() + static_cast<ptrdiff_t>(position);
        if (auto const found = std::find(place, ids.end(), saved[position]); found != ids.end())
            std::iter_swap(place, found);
    }
    SortByUse(ids);
    m_state.Update([&](auto& next) { next.LatestList = ids; });
}

void EpisodeScriptEditorBottomPresenter::Refresh()
{
    if (m_assets->Character(m_state->SelectedCharacterId))
        Save();
    else if (m_assets->LacksCharacter(m_state->SelectedCharacterId))
        UpdateItem(0);
}

void EpisodeScriptEditorBottomPresenter::UpdateItem(int64_t characterId)
{
    m_state.Update([&](auto& next) { next.SelectedCharacterId = std::max<int64_t>(characterId, 0); });
    try
    {
        m_saveLocalData->SaveRecentCharacter(characterId, m_novelId, m_episodeId);
    }
    catch (FileError const& error)
    {
        Log::Warning("the order of the speakers is not saved: {}", error.what());
    }
}

IEpisodeScriptModel EpisodeScriptEditorBottomPresenter::MakeLine(std::string message) const
{
    if (m_state->SelectedCharacterId == 0)
        return NarrationScriptModel{.Text = std::move(message)};
    return CharacterScriptModel{
        .CharacterId = m_state->SelectedCharacterId,
        .MotionId = IdOrFirst(m_tables->AnimationMotionTable(), AnimationMotionTable::DEFAULT_MOTION_ID),
        .FacialId = IdOrFirst(m_tables->AnimationFacialTable(), AnimationFacialTable::DEFAULT_FACIAL_ID),
        .IsSilent = IsEmptyOrWhiteSpace(message),
        .Text = std::move(message),
    };
}

void EpisodeScriptEditorBottomPresenter::Save()
{
    Preferences::SetString(m_prefsKey, fmt::format("{}", fmt::join(m_state->LatestList, std::string(1, PREFS_SPLIT))));
    Preferences::Save();
}

void EpisodeScriptEditorBottomPresenter::SortByUse(std::vector<int64_t>& ids) const
{
    auto const& novels = m_saveLocalData->MyGameData().UseCharacterDic;
    auto const novel = novels.find(m_novelId);
    if (novel == novels.end() || !novel->second.contains(m_episodeId))
        return;
    auto const& used = novel->second.at(m_episodeId);
    std::ranges::stable_sort(ids, {}, [&](int64_t id) { return std::find(used.rbegin(), used.rend(), id) - used.rbegin(); });
}

}
