/*
 * Declares the stateless mappings from novel packets to reader and workshop models.
 */
#pragma once

#include "api/novels/NovelPackets.h"
#include "models/novels/ContentNovelModel.h"
#include "models/workshop/WorkshopNovelModel.h"

namespace Plumvine::Network
{

namespace NovelPacketMapper
{

CoverSource ToCoverSource(NovelPacket const&);
NovelSettingModel ToSettingModel(NovelSettingPacket const&);
/* The one mapping that goes from model to packet, for settings that are sent to the server. */
NovelSettingPacket ToSettingPacket(NovelSettingModel const&);
ContentNovelModel ToContentModel(NovelPacket const&);
ContentNovelsModel ToContentModels(NovelsPacket const&);
WorkshopNovelModel ToWorkshopModel(NovelPacket const&);

}

}
