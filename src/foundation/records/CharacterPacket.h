#pragma once

#include "engine/format/DateTime.h"
#include "engine/json/JsonRules.h"
#include "foundation/enums/CharacterEnums.h"

#include <optional>
#include <string>
#include <vector>

namespace Plumvine
{

// The colours are RGBA in hexadecimal digits, without "#".
struct CharacterPartPacket
{
    int PartIndex = 0;
    int ColorIndex = 0;
    std::string MainColor;
    std::string ShadowColor;

    bool operator==(CharacterPartPacket const&) const = default;
    TRELLIS_DESCRIBE(CharacterPartPacket, PartIndex, ColorIndex, MainColor, ShadowColor)
    TRELLIS_JSON(Rename("PartIndex", "partsIdx"), Rename("ColorIndex", "colorIdx"))
};

struct CharacterPacket
{
    int64_t NovelId = 0;
    int64_t Id = 0;
    std::string Name;
    std::string Nickname;
    CharacterGenderType GenderType = CharacterGenderType::None;
    std::vector<CharacterPartPacket> Parts;
    std::string PortraitUrl;
    DateTimeOffset CreatedAt;

    struct Changes
    {
        std::optional<std::string> Name;
        std::optional<std::string> Nickname;
        std::optional<CharacterGenderType> GenderType;
        std::optional<std::vector<CharacterPartPacket>> Parts;
        std::optional<std::string> PortraitUrl;
    };

    [[nodiscard]] CharacterPacket With(Changes const& changes) const
    {
        return {NovelId, Id, changes.Name.value_or(Name), changes.Nickname.value_or(Nickname), changes.GenderType.value_or(GenderType),
            changes.Parts.value_or(Parts), changes.PortraitUrl.value_or(PortraitUrl), CreatedAt};
    }

    bool operator==(CharacterPacket const&) const = default;
    TRELLIS_DESCRIBE(CharacterPacket, NovelId, Id, Name, Nickname, GenderType, Parts, PortraitUrl, CreatedAt)
    TRELLIS_JSON(Rename("Id", "charId"), Rename("Parts", "partsList"))
};

}
