#pragma once

#include "foundation/enums/EpisodeEnums.h"

#include <cstdint>
#include <map>
#include <optional>
#include <vector>

namespace Plumvine::Workshop
{

// Proposes places for the characters that enter, so that they spread over the stage.
class CharacterPositionMgr
{
public:
    // The places of the editor and the import: both edges and the middle, starting at the right.
    CharacterPositionMgr();
    CharacterPositionMgr(std::vector<CharacterPosition> const& positions, CharacterPosition startPosition);

    // Where the character stood last; one that is new is placed first.
    CharacterPosition GetPosition(int64_t characterId);

    void SetPositionAuto(int64_t characterId);
    void SetPositionManual(int64_t characterId, CharacterPosition);
    void Reset();

private:
    struct Slot
    {
        CharacterPosition Position = CharacterPosition::Center;
        std::optional<int64_t> CharacterId;
    };

    void SetPosition(int64_t characterId, CharacterPosition);
    CharacterPosition GetNextPosition() const;
    std::optional<CharacterPosition> GetLastUsedPosition() const;
    bool HasSlot(CharacterPosition) const;
    bool HoldsSlot(int64_t characterId) const;

    CharacterPosition m_startPosition;
    std::vector<Slot> m_slots; // The one used last is at the end.
    std::map<int64_t, CharacterPosition> m_lastUsedCharacterPositions;
};

}
