/*
 * Converts script lines between the flat record on the wire and the typed models of the editor and
 * reader. On the way out, std::visit picks the Describe overload for the kind of line; on the way
 * in, ToLine switches on the command type. The lines of an episode form a linked chain that starts
 * at order 0 and ends at -1, and ToScriptChain restores and checks it.
 */
#include "api/packets/WorkshopPacketConverter.h"

#include "engine/json/Json.h"

#include <unordered_map>

namespace Plumvine::Network::WorkshopPacketConverter
{

namespace
{

// Has nothing to add, but std::visit needs an overload for the default line too.
void Describe(EpisodeScriptPacket&, DefaultScriptModel const&) {}

void Describe(EpisodeScriptPacket& packet, BackgroundScriptModel const& line)
{
    packet.BackgroundId = line.BackgroundId;
    packet.BgmId = line.BgmId;
    packet.EffectId = line.EffectId;
    packet.KeepCharacter = line.KeepCharacter;
    packet.IsTransition = line.IsTransition;
}

void Describe(EpisodeScriptPacket& packet, IllustrationScriptModel const& line)
{
    packet.IllustType = line.Source.Type;
    packet.IllustId = line.Source.Id;
}

// A kind's members are listed twice, here and in ToLine, and the two must agree or a value is lost
// on its way there and back.
void Describe(EpisodeScriptPacket& packet, CharacterScriptModel const& line)
{
    packet.CharId = line.CharacterId;
    packet.Position = line.Position;
    packet.MotionId = line.MotionId;
    packet.FacialId = line.FacialId;
    packet.IsVisible = line.IsVisible;
    packet.IsSilent = line.IsSilent;
    packet.TextPrinterId = line.TextPrinterId;
    packet.Text = line.Text;
}

void Describe(EpisodeScriptPacket& packet, NarrationScriptModel const& line)
{
    packet.TextPrinterId = line.TextPrinterId;
    packet.Text = line.Text;
}

// A member that the record lacks reads as 0, false, an empty string or a default object.
template<class T>
T OrZero(std::optional<T> const& member)
{
    return member.value_or(T());
}

IEpisodeScriptModel ToLine(EpisodeScriptPacket const& packet)
{
    // -1 marks a line without an id, as in ToUpdateScriptPacket.
    auto const id = packet.ScriptId.value_or(-1);
    switch (packet.CommandType)
    {
    case EpisodeScriptCommandType::Background:
        return BackgroundScriptModel{id, packet.OrderId, OrZero(packet.BackgroundId), OrZero(packet.BgmId), OrZero(packet.EffectId),
            OrZero(packet.KeepCharacter), OrZero(packet.IsTransition)};
    case EpisodeScriptCommandType::Illustration:
        return IllustrationScriptModel{id, packet.OrderId, {OrZero(packet.IllustType), OrZero(packet.IllustId)}};
    case EpisodeScriptCommandType::Character:
        return CharacterScriptModel{id, packet.OrderId, OrZero(packet.CharId), OrZero(packet.Position), OrZero(packet.MotionId),
            OrZero(packet.FacialId), OrZero(packet.IsVisible), OrZero(packet.IsSilent), OrZero(packet.TextPrinterId), OrZero(packet.Text)};
    case EpisodeScriptCommandType::Narration:
        return NarrationScriptModel{id, packet.OrderId, OrZero(packet.TextPrinterId), OrZero(packet.Text)};
    // A kind not handled above keeps its id and order, so it still holds its place in the chain.
    default: return DefaultScriptModel{id, packet.OrderId};
    }
}

}

// Leaves ScriptId and State unset, so that SkipNull keeps both out of the JSON for a new episode.
EpisodeScriptPacket ToCreateScriptPacket(ManagedEpisodeScriptModel const& managed)
{
    auto const script = OrZero(managed.Script);
    EpisodeScriptPacket packet{.CommandType = script.CommandType(), .OrderId = script.OrderId(), .NextOrderId = managed.NextOrderId};
    std::visit([&](auto const& line) { Describe(packet, line); }, script.Line());
    return packet;
}

// Builds on the create form and adds the two members that updates need.
EpisodeScriptPacket ToUpdateScriptPacket(ManagedEpisodeScriptModel const& managed)
{
    auto packet = ToCreateScriptPacket(managed);
    packet.ScriptId = managed.Script ? managed.Script->ScriptId() : -1;
    packet.State = managed.State;
    return packet;
}

ManagedEpisodeScriptModel ToEpisodeScriptModel(EpisodeScriptPacket const& packet)
{
    // NONE because a line just read from the server carries no change yet.
    return {EpisodeScriptState::NONE, ToLine(packet), packet.NextOrderId};
}

// Returns the lines in the order of their links, whatever their order in the list: records 0 to 2,
// 1 to -1 and 2 to 1 come out as 0, 2, 1. Throws JsonError when the links do not form one chain
// through the whole list.
List<ManagedEpisodeScriptModel> ToScriptChain(List<EpisodeScriptPacket> const& packets)
{
    if (packets.empty())
        return {};
    std::unordered_map<int64_t, EpisodeScriptPacket const*> unvisited;
    // emplace keeps the first record of a repeated OrderId, so the chain comes out shorter than
    // the list and the size check below rejects it.
    for (auto const& packet : packets)
        unvisited.emplace(packet.OrderId, &packet);

    std::vector<ManagedEpisodeScriptModel> lines;
    for (int64_t orderId = 0; orderId != -1; orderId = lines.back().NextOrderId)
    {
        // Taking the entry out of the map makes a loop end: with 0 to 1 and 1 to 0, the third step
        // no longer finds 0 and throws.
        auto const entry = unvisited.extract(orderId);
        if (!entry)
            throw JsonError("line " + std::to_string(orderId) + " is missing or linked twice", "scripts");
        lines.push_back(ToEpisodeScriptModel(*entry.mapped()));
    }
    // Catches lines that no link reaches: records 0 to -1 and 5 to -1 give one line out of two.
    if (lines.size() != packets.size())
        throw JsonError("some lines are not linked", "scripts");
    return lines;
}

IllustrationModel ToIllustrationModel(IllustPacket const& packet)
{
    return {packet.IllustId, packet.IllustUrl, packet.UpdatedAt};
}

}
