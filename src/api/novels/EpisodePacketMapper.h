#pragma once

#include "api/novels/EpisodePackets.h"
#include "engine/format/DateTime.h"
#include "models/episodes/ContentEpisodeModel.h"
#include "models/episodes/RentedEpisodeModel.h"
#include "models/workshop/WorkshopEpisodeModel.h"

namespace Plumvine::Network
{

// The server sends no cover with an episode: the services put the novel's in.
namespace EpisodePacketMapper
{

ContentEpisodeModel ToContentModel(EpisodePacket const&, DateTimeOffset passExpiredAt);
WorkshopEpisodeModel ToWorkshopModel(EpisodePacket const&);

// The empty record for an episode that is not rented.
RentedEpisodeModel ToRentedModel(EpisodePacket const&, CoverSource const&);

}

}
