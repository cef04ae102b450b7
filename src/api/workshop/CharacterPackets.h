#pragma once

#include "core/List.h"
#include "engine/base/Describe.h"
#include "foundation/records/CharacterPacket.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Plumvine::Network
{

struct CharactersPacket
{
    List<CharacterPacket> Characters;

    TRELLIS_DESCRIBE(CharactersPacket, Characters)
};

struct PortraitPacket
{
    std::string PortraitUrl;

    TRELLIS_DESCRIBE(PortraitPacket, PortraitUrl)
};

struct EpisodeIdsPacket
{
    List<int64_t> EpisodeIds;

    TRELLIS_DESCRIBE(EpisodeIdsPacket, EpisodeIds)
};

struct CharacterRequest
{
    int64_t CharId = 0;

    TRELLIS_DESCRIBE(CharacterRequest, CharId)
};

struct CharacterFields
{
    std::string Name;
    std::optional<std::string> Nickname;
    CharacterGenderType GenderType = CharacterGenderType::None;
    List<CharacterPartPacket> PartsList;

    TRELLIS_DESCRIBE(CharacterFields, Name, Nickname, GenderType, PartsList)
};

struct CreateCharacterRequest : CharacterFields
{
    std::optional<int64_t> NovelId; // None for the set that all of the author's novels share.

    TRELLIS_DESCRIBE_DERIVED(CreateCharacterRequest, CharacterFields, NovelId)
};

struct UpdateCharacterRequest : CharacterFields
{
    int64_t CharId = 0;

    TRELLIS_DESCRIBE_DERIVED(UpdateCharacterRequest, CharacterFields, CharId)
};

}
