#include "workshop/editor/common/CharacterPositionMgr.h"

#include <algorithm>

namespace Plumvine::Workshop
{

CharacterPositionMgr::CharacterPositionMgr()
    : CharacterPositionMgr(
          {CharacterPosition::LeftMost, CharacterPosition::Center, CharacterPosition::RightMost}, CharacterPosition::RightMost)
{
}

CharacterPositionMgr::CharacterPositionMgr(std::vector<CharacterPosition> const& positions, CharacterPosition startPosition)
    : m_startPosition(startPosition)
{
    for (auto const position : positions)
        m_slots.push_back({.Position = position});
    if (m_slots.empty())
        m_slots.push_back({.Position = CharacterPosition::Center});
    if (!HasSlot(m_startPosition))
        m_startPosition = m_slots.back().Position;
}

CharacterPosition CharacterPositionMgr::GetPosition(int64_t characterId)
{
    if (!m_lastUsedCharacterPositions.contains(characterId))
        SetPositionAuto(characterId);
    return m_lastUsedCharacterPositions.at(characterId);
}

void CharacterPositionMgr::SetPositionAuto(int64_t characterId)
{
    if (HoldsSlot(characterId))
        return;
    auto const remembered = m_lastUsedCharacterPositions.find(characterId);
    SetPosition(characterId, remembered != m_lastUsedCharacterPositions.end() ? remembered->second : GetNextPosition());
}

void CharacterPositionMgr::SetPositionManual(int64_t characterId, CharacterPosition position)
{
    SetPosition(characterId, HoldsSlot(characterId) || HasSlot(position) ? position : GetNextPosition());
}

void CharacterPositionMgr::Reset()
{
    for (auto& slot : m_slots)
        slot.CharacterId.reset();
    m_lastUsedCharacterPositions.clear();
}

void CharacterPositionMgr::SetPosition(int64_t characterId, CharacterPosition position)
{
    auto const slot = std::ranges::find(m_slots, position, &Slot::Position);
    if (slot == m_slots.end())
        return;
    m_slots.erase(slot);
    m_slots.push_back({position, characterId});
    m_lastUsedCharacterPositions[characterId] = position;
}

CharacterPosition CharacterPositionMgr::GetNextPosition() const
{
    auto const last = GetLastUsedPosition();
    if (!last)
        return m_startPosition;

    // A free slot before a taken one, then the farther, then the right one. Taken slots are all alike, so the first of them wins.
    auto const merit = [&](Slot const& slot)
    {
        auto const place = static_cast<int>(slot.Position);
        return slot.CharacterId ? std::pair(-1, 0) : std::pair(std::abs(place - static_cast<int>(*last)), place);
    };
    return std::ranges::max_element(m_slots, {}, merit)->Position;
}

std::optional<CharacterPosition> CharacterPositionMgr::GetLastUsedPosition() const
{
    return m_slots.back().CharacterId ? std::optional(m_slots.back().Position) : std::nullopt;
}

bool CharacterPositionMgr::HasSlot(CharacterPosition position) const
{
    return std::ranges::find(m_slots, position, &Slot::Position) != m_slots.end();
}

bool CharacterPositionMgr::HoldsSlot(int64_t characterId) const
{
    return std::ranges::any_of(m_slots, [&](Slot const& slot) { return slot.CharacterId == characterId; });
}

}
