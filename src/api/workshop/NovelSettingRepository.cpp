#include "api/workshop/NovelSettingRepository.h"

#include "api/Calls.h"
#include "api/novels/NovelPacketMapper.h"
#include "api/workshop/WorkshopPackets.h"

namespace Plumvine::Network
{

Task<Result<NovelSettingModel>> NetworkNovelSettingRepository::GetNovelSetting(int64_t novelId)
{
    return Fetch<NovelSettingPacket>(Get("/workshop/novel/setting", NovelRequest{novelId}), NovelPacketMapper::ToSettingModel);
}

Task<Result<NovelSettingModel, ErrorCode>> NetworkNovelSettingRepository::UpdateNovelSetting(int64_t novelId, NovelSettingModel setting)
{
    UpdateNovelSettingPacket const request{NovelPacketMapper::ToSettingPacket(setting), novelId};
    return Fetch<NovelSettingPacket, ErrorCode>(Patch("/workshop/novel/setting", request), NovelPacketMapper::ToSettingModel);
}

}
