/*
 * Records for the JSON of episode scripts and illustrations, for readers and for the workshop. A
 * script is a list of flat line records that point to one another by order id, and
 * WorkshopPacketConverter turns them into typed lines. The line record has its own JsonConverter,
 * declared at the end, because it must also keep kinds of line that are not known here.
 */
#pragma once

#include "core/List.h"
#include "engine/base/Describe.h"
#include "engine/format/DateTime.h"
#include "engine/json/Json.h"
#include "engine/json/JsonRules.h"
#include "foundation/enums/EpisodeEnums.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Trellis
{
// Declared ahead so that the specialization below has a template to specialize.
template<class T>
struct JsonConverter;
}

namespace Plumvine::Network
{

// One flat record for all kinds of line; it holds the members of its own kind alone.
struct EpisodeScriptPacket
{
    EpisodeScriptCommandType CommandType = EpisodeScriptCommandType::NONE;
    std::optional<int64_t> ScriptId; // Left out when an episode is created.
    int64_t OrderId = 0;
    // The OrderId of the line that follows; -1 ends the chain, which starts at 0.
    int64_t NextOrderId = -1;
    std::optional<EpisodeScriptState> State; // Only in updates.
    // From here to Text, an empty optional means that the kind of line has no such member, while a
    // value of 0 or false is written out.
    std::optional<int> BackgroundId;
    std::optional<int> BgmId;
    std::optional<int> EffectId;
    std::optional<bool> KeepCharacter;
    std::optional<bool> IsTransition;
    std::optional<ImageSourceType> IllustType;
    std::optional<int64_t> IllustId;
    std::optional<int64_t> CharId;
    std::optional<CharacterPosition> Position;
    std::optional<int64_t> MotionId;
    std::optional<int64_t> FacialId;
    std::optional<bool> IsVisible;
    std::optional<bool> IsSilent;
    std::optional<int64_t> TextPrinterId;
    std::optional<std::string> Text;
    // Null for a known kind. It is left out of TRELLIS_DESCRIBE, since the converter merges its
    // content into the line and does not write it as a member.
    Json Unknown; // All but the ids and links, when this version does not know the kind.

    TRELLIS_JSON(SkipNull())
    TRELLIS_DESCRIBE(EpisodeScriptPacket, CommandType, ScriptId, OrderId, NextOrderId, State, BackgroundId, BgmId, EffectId, KeepCharacter,
        IsTransition, IllustType, IllustId, CharId, Position, MotionId, FacialId, IsVisible, IsSilent, TextPrinterId, Text)
};

// The link and time of one illustration; a script line refers to an illustration by its IllustId.
struct IllustPacket
{
    int64_t IllustId = 0;
    std::string IllustUrl;
    DateTimeOffset UpdatedAt;

    TRELLIS_DESCRIBE(IllustPacket, IllustId, IllustUrl, UpdatedAt)
};

struct IllustsPacket
{
    int64_t EpisodeId = 0;
    int64_t NovelId = 0;
    List<IllustPacket> Illusts;

    TRELLIS_DESCRIBE(IllustsPacket, EpisodeId, NovelId, Illusts)
};

struct ContentScriptsPacket
{
    List<EpisodeScriptPacket> Scripts;
    List<IllustPacket> Illusts;

    TRELLIS_DESCRIBE(ContentScriptsPacket, Scripts, Illusts)
};

// The workshop's form adds the time of the last update and the cursor position to the lines.
struct WorkshopScriptsPacket
{
    DateTimeOffset UpdatedAt;
    int64_t CursorPosition = 0;
    List<EpisodeScriptPacket> Scripts;

    TRELLIS_DESCRIBE(WorkshopScriptsPacket, UpdatedAt, CursorPosition, Scripts)
};

// Here the lines carry State, and ScriptId is -1 for a line that has no script, as
// ToUpdateScriptPacket fills them.
struct UpdateScriptsRequest
{
    int64_t EpisodeId = 0;
    int64_t CursorPosition = 0;
    List<EpisodeScriptPacket> Scripts;

    TRELLIS_DESCRIBE(UpdateScriptsRequest, EpisodeId, CursorPosition, Scripts)
};

struct UploadIllustRequest
{
    int64_t NovelId = 0;
    int64_t EpisodeId = 0;

    TRELLIS_DESCRIBE(UploadIllustRequest, NovelId, EpisodeId)
};

struct IllustRequest
{
    int64_t EpisodeId = 0;
    int64_t IllustId = 0;

    TRELLIS_DESCRIBE(IllustRequest, EpisodeId, IllustId)
};

}

// Stands in the header so that code which converts the packet sees it before the template is
// instantiated; otherwise the general conversion could be chosen, which knows nothing of Unknown.
template<>
struct Trellis::JsonConverter<Plumvine::Network::EpisodeScriptPacket>
{
    static Json Write(Plumvine::Network::EpisodeScriptPacket const&);
    static void Read(Json const&, Plumvine::Network::EpisodeScriptPacket&);
};
