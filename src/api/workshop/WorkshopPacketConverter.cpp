/*
 * Translates script lines between the editor's models and the packets of the server, in both
 * directions. On the way out ContentOf fills the fields that belong to the kind of line,
 * ToCreateScriptPacket adds order and link, and ToUpdateScriptPacket adds id and state on top. On
 * the way in ToLine picks the model by the command, and ToScriptChain puts the lines into order by
 * their links. A line with an unfamiliar command keeps its JSON as text, so that it can be sent
 * back later.
 */
#include "api/workshop/WorkshopPacketConverter.h"

#include "engine/json/Serialize.h"

#include <unordered_map>

namespace Plumvine::Network::WorkshopPacketConverter
{

namespace
{

// Such a line has no content; the packet gets no more than what the callers add.
EpisodeScriptPacket ContentOf(DefaultScriptModel const&)
{
    return {};
}

EpisodeScriptPacket ContentOf(BackgroundScriptModel const& line)
{
    return {
        .CommandType = EpisodeScriptCommandType::Background,
        .BackgroundId = line.BackgroundId,
        .BgmId = line.BgmId,
        .EffectId = line.EffectId,
        .KeepCharacter = line.KeepCharacter,
        .IsTransition = line.IsTransition,
    };
}

EpisodeScriptPacket ContentOf(IllustrationScriptModel const& line)
{
    return {.CommandType = EpisodeScriptCommandType::Illustration, .IllustType = line.Source.Type, .IllustId = line.Source.Id};
}

EpisodeScriptPacket ContentOf(CharacterScriptModel const& line)
{
    return {
        .CommandType = EpisodeScriptCommandType::Character,
        .CharId = line.CharacterId,
        .Position = line.Position,
        .MotionId = line.MotionId,
        .FacialId = line.FacialId,
        .IsVisible = line.IsVisible,
        .IsSilent = line.IsSilent,
        .TextPrinterId = line.TextPrinterId,
        .Text = line.Text,
    };
}

EpisodeScriptPacket ContentOf(NarrationScriptModel const& line)
{
    return {.CommandType = EpisodeScriptCommandType::Narration, .TextPrinterId = line.TextPrinterId, .Text = line.Text};
}

// The reverse of the last step of ToLine: the kept text becomes a packet again.
EpisodeScriptPacket ContentOf(UnknownScriptModel const& line)
{
    return FromJson<EpisodeScriptPacket>(ParseJson(line.Record));
}

// A member that the packet lacks reads as 0, false or empty text.
template<class T>
T OrZero(std::optional<T> const& member)
{
    return member.value_or(T());
}

IEpisodeScriptModel ToLine(EpisodeScriptPacket const& packet)
{
    // A packet without an id gives -1, the same value that ToUpdateScriptPacket sends for a line
    // without a script.
    auto const id = packet.ScriptId.value_or(-1);
    switch (packet.CommandType)
    {
    case EpisodeScriptCommandType::Background:
        return BackgroundScriptModel{
            .ScriptId = id,
            .OrderId = packet.OrderId,
            .BackgroundId = OrZero(packet.BackgroundId),
            .BgmId = OrZero(packet.BgmId),
            .EffectId = OrZero(packet.EffectId),
            .KeepCharacter = OrZero(packet.KeepCharacter),
            .IsTransition = OrZero(packet.IsTransition),
        };
    case EpisodeScriptCommandType::Illustration:
        return IllustrationScriptModel{id, packet.OrderId, {OrZero(packet.IllustType), OrZero(packet.IllustId)}};
    case EpisodeScriptCommandType::Character:
        return CharacterScriptModel{
            .ScriptId = id,
            .OrderId = packet.OrderId,
            .CharacterId = OrZero(packet.CharId),
            .Position = OrZero(packet.Position),
            .MotionId = OrZero(packet.MotionId),
            .FacialId = OrZero(packet.FacialId),
            .IsVisible = OrZero(packet.IsVisible),
            .IsSilent = OrZero(packet.IsSilent),
            .TextPrinterId = OrZero(packet.TextPrinterId),
            .Text = OrZero(packet.Text),
        };
    case EpisodeScriptCommandType::Narration:
        return NarrationScriptModel{
            .ScriptId = id,
            .OrderId = packet.OrderId,
            .TextPrinterId = OrZero(packet.TextPrinterId),
            .Text = OrZero(packet.Text),
        };
    case EpisodeScriptCommandType::NONE: break;
    }
    // Reached for NONE and for a command value that has no case above, so a new kind of line is
    // carried along instead of being refused.
    return UnknownScriptModel{id, packet.OrderId, ToText(packet.Unknown)};
}

}

EpisodeScriptPacket ToCreateScriptPacket(ManagedEpisodeScriptModel const& managed)
{
    auto const script = OrZero(managed.Script);
    // The overload is chosen by the kind of line held, so a new kind needs a ContentOf of its own.
    auto packet = std::visit([](auto const& line) { return ContentOf(line); }, script.Line());
    // These come after the content because ContentOf returns a whole new packet. For an unknown
    // line they also replace the order and link that its record may hold.
    packet.OrderId = script.OrderId();
    packet.NextOrderId = managed.NextOrderId;
    return packet;
}

EpisodeScriptPacket ToUpdateScriptPacket(ManagedEpisodeScriptModel const& managed)
{
    auto packet = ToCreateScriptPacket(managed);
    packet.ScriptId = managed.Script ? managed.Script->ScriptId() : -1;
    packet.State = managed.State;
    return packet;
}

ManagedEpisodeScriptModel ToEpisodeScriptModel(EpisodeScriptPacket const& packet)
{
    // A line that has just come from the server carries no pending change.
    return {EpisodeScriptState::NONE, ToLine(packet), packet.NextOrderId};
}

List<ManagedEpisodeScriptModel> ToScriptChain(List<EpisodeScriptPacket> const& packets)
{
    if (packets.empty())
        return {};
    // Points into the caller's list, which outlives the map. Of two packets with the same order id
    // just the first gets in; the count at the end then reveals the other.
    std::unordered_map<int64_t, EpisodeScriptPacket const*> unvisited;
    for (auto const& packet : packets)
        unvisited.emplace(packet.OrderId, &packet);

    std::vector<ManagedEpisodeScriptModel> lines;
    for (int64_t orderId = 0; orderId != -1; orderId = lines.back().NextOrderId)
    {
        // Taking the entry out marks the line as visited. A link back from 1 to 0 then finds
        // nothing and throws, where a plain lookup would go round forever.
        auto const entry = unvisited.extract(orderId);
        if (!entry)
            throw JsonError("line " + std::to_string(orderId) + " is missing or linked twice", "scripts");
        lines.push_back(ToEpisodeScriptModel(*entry.mapped()));
    }
    if (lines.size() != packets.size())
        throw JsonError("some lines are not linked", "scripts");
    return lines;
}

IllustrationModel ToIllustrationModel(IllustPacket const& packet)
{
    return {packet.IllustId, packet.IllustUrl, packet.UpdatedAt};
}

}
