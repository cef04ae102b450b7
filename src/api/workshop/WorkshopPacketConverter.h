#pragma once

#include "api/scripts/ScriptPackets.h"
#include "core/List.h"
#include "models/episodes/IllustrationModel.h"
#include "models/scripts/ManagedEpisodeScriptModel.h"

namespace Plumvine::Network
{

namespace WorkshopPacketConverter
{

EpisodeScriptPacket ToCreateScriptPacket(ManagedEpisodeScriptModel const&);
EpisodeScriptPacket ToUpdateScriptPacket(ManagedEpisodeScriptModel const&);
ManagedEpisodeScriptModel ToEpisodeScriptModel(EpisodeScriptPacket const&);

// The lines in the order of play, from the opening background on. Throws JsonError unless their links form one chain over all of them.
List<ManagedEpisodeScriptModel> ToScriptChain(List<EpisodeScriptPacket> const&);

IllustrationModel ToIllustrationModel(IllustPacket const&);

}

}
