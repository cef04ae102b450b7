#pragma once

#include "core/Namespaces.h"
#include "engine/base/Describe.h"
#include "engine/json/JsonRules.h"
#include "engine/objects/Object.h"
#include "engine/storage/Paths.h"

#include <map>
#include <optional>
#include <vector>

namespace Plumvine::Services
{

// Remembers on the device which characters an author used last in each episode. Writing throws FileError.
class SaveLocalData final : public Object
{
public:
    struct GameData
    {
        // By novel and episode; the character used last comes last.
        std::map<int64_t, std::map<int64_t, std::vector<int64_t>>> UseCharacterDic;

        TRELLIS_DESCRIBE(GameData, UseCharacterDic)
        TRELLIS_JSON(ExactNames())
    };

    static Path FilePath();

    GameData& MyGameData();
    void SaveGameData();
    void DeleteFile();
    void SaveRecentCharacter(int64_t characterId, int64_t novelId, int64_t episodeId);

    // Negative when the first sorts first: the character used later, and among unused ones the newer. An item has an Id and a CreatedAt.
    template<class Item>
    int CompareRecentCharacter(Item const& first, Item const& second, int64_t novelId, int64_t episodeId)
    {
        auto const firstUse = PositionOf(first.Id, novelId, episodeId);
        auto const secondUse = PositionOf(second.Id, novelId, episodeId);
        auto const order = firstUse < 0 && secondUse < 0 ? second.CreatedAt <=> first.CreatedAt : secondUse <=> firstUse;
        return (order > 0) - (order < 0);
    }

private:
    void Load();
    int PositionOf(int64_t characterId, int64_t novelId, int64_t episodeId);

    std::optional<GameData> m_gameData;
    bool m_isFileUnread = false; // The file could not be read, so it must not be replaced.
};

}
