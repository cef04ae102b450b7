/*
 * Reads and writes script lines so that a kind unknown here survives a round trip. Known kinds go
 * through the described members; for others, the ids and links are read and the rest is kept as
 * raw JSON.
 */
#include "api/scripts/ScriptPackets.h"

#include "engine/json/Serialize.h"

namespace Trellis
{

using Plumvine::EpisodeScriptCommandType;
using Plumvine::Network::EpisodeScriptPacket;

namespace
{

using Members = boost::describe::describe_members<EpisodeScriptPacket, boost::describe::mod_any_access>;

constexpr std::array links{"scriptId", "orderId", "nextOrderId", "state"};

// A missing commandType counts as NONE and therefore as unknown.
bool IsOfKnownKind(Json const& json)
{
    auto const* const type = FindMember(json, "commandType");
    auto const value = type ? FromJson<EpisodeScriptCommandType>(*type) : EpisodeScriptCommandType::NONE;
    return value != EpisodeScriptCommandType::NONE && IsDefined(value);
}

}

Json JsonConverter<EpisodeScriptPacket>::Write(EpisodeScriptPacket const& packet)
{
    auto json = JsonWalker::RecordOf(packet, Members{}).Write(&packet);
    // update replaces keys that exist, so the stored commandType wins over the NONE that the
    // record wrote.
    if (!packet.Unknown.is_null())
        json.update(packet.Unknown);
    return json;
}

void JsonConverter<EpisodeScriptPacket>::Read(Json const& json, EpisodeScriptPacket& packet)
{
    auto const& record = JsonWalker::RecordOf(packet, Members{});
    if (!json.is_object() || IsOfKnownKind(json))
        return record.Read(json, &packet);

    // The other members may mean anything, even under a name that is known.
    auto linked = Json::object();
    packet.Unknown = json;
    for (auto const* const name : links)
    {
        if (auto const* const value = FindMember(json, name))
            linked[name] = *value;
        packet.Unknown.erase(name);
    }
    // commandType is not among the links, so the packet does not take it over; it stays in Unknown
    // for Write.
    record.Read(linked, &packet);
}

}
