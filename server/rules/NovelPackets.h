#pragma once

#include "server/Call.h"

#include <optional>

// Novels and episodes as the caller is shown them.
namespace Plumvine::Server
{

// A reader's packet counts the open episodes alone.
NovelPacket ToReaderPacket(Call const&, Novel const&);
NovelPacket ToWorkshopPacket(Call const&, Novel const&);

EpisodePacket ToPacket(Call const&, Episode const&);
IllustPacket ToIllustPacket(Call const&, Upload const&);
List<IllustPacket> IllustrationsOf(Call const&, Episode const&);

// The open episode that the caller read last.
std::optional<NovelRecordPacket> LastRead(Call const&, Novel const&);

}
