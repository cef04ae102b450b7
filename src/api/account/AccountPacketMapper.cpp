#include "api/account/AccountPacketMapper.h"

namespace Plumvine::Network
{

AccountModel AccountPacketMapper::ToAccountModel(AccountPacket const& packet)
{
    return {
        .UserId = packet.UserId,
        .Nickname = packet.Nickname,
        .Email = packet.Email,
        .IsEmailVerified = packet.IsEmailVerified,
        .Grade = OrNormal(packet.AuthorType),
        .Publisher = packet.PublisherName,
        .IsVerifiedIdentity = packet.IsVerifiedIdentity,
        .VerifyIdentityExpiredAt = packet.VerifyIdentityExpiredAt,
        .EditorCode = packet.EditorCode,
    };
}

AdjustStatementModel PointBillPacketMapper::ToModel(PointBillPacket const& packet)
{
    return {packet.BillId, packet.Point, packet.CreatedAt, packet.IsCompleted};
}

}
