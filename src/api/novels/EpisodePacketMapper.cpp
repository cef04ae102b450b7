#include "api/novels/EpisodePacketMapper.h"

namespace Plumvine::Network::EpisodePacketMapper
{

namespace
{

EpisodeModel ToEpisodeModel(EpisodePacket const& packet)
{
    return {
        .Id = packet.EpisodeId,
        .NovelId = packet.NovelId,
        .Title = packet.Title,
        .TitleTransitionId = packet.TitleTransitionId,
        .PartNumber = packet.Part,
        .Publish = {packet.IsOpen, packet.OpenedAt},
    };
}

ContentLicenseStateModel ToLicenseState(EpisodePacket const& packet, DateTimeOffset passExpiredAt)
{
    ContentLicenseStateModel state{IsDefined(packet.LicenseState) ? packet.LicenseState : LicenseKind::Empty};
    if (state.IsRental())
        state.ExpiredAt = packet.LicenseExpiredAt.value_or(DateTimeOffset::UnixEpoch());
    else if (state.DependsOnPass())
        state.ExpiredAt = passExpiredAt;
    return state;
}

}

ContentEpisodeModel ToContentModel(EpisodePacket const& packet, DateTimeOffset passExpiredAt)
{
    auto const& statistic = packet.Statistic;
    auto const record = packet.Record.value_or(EpisodeRecordPacket());
    return {ToEpisodeModel(packet), packet.IsLastPart, packet.DataSize, {statistic.ViewCount, statistic.CommentCount, statistic.Rating},
        {record.ScriptId, record.OrderId, record.FirstReadAt, record.LastReadAt}, ToLicenseState(packet, passExpiredAt)};
}

WorkshopEpisodeModel ToWorkshopModel(EpisodePacket const& packet)
{
    return {ToEpisodeModel(packet), packet.ScriptUpdatedAt};
}

// The server lists what is rented, also in a way that this version does not know.
RentedEpisodeModel ToRentedModel(EpisodePacket const& packet, CoverSource const& cover)
{
    return {
        .Id = packet.EpisodeId,
        .Title = packet.Title,
        .Cover = cover,
        .PublishedAt = packet.OpenedAt,
        .ExpiredAt = packet.LicenseExpiredAt.value_or(DateTimeOffset::UnixEpoch()),
        .isAdultContent = cover.IsAdultContent,
    };
}

}
