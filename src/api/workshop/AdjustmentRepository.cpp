#include "api/workshop/AdjustmentRepository.h"

#include "api/Calls.h"

namespace Plumvine::Network
{

Task<Result<AdjustmentPacket>> NetworkAdjustmentRepository::Get(int64_t cursorIndex, int count)
{
    return Fetch<AdjustmentPacket>(Network::Get("/user/author/bills", PageRequest{.CursorIdx = cursorIndex, .Count = count}));
}

Task<Result<AdjustmentPacket, ErrorCode>> NetworkAdjustmentRepository::Adjust(int64_t point)
{
    return Fetch<AdjustmentPacket, ErrorCode>(
        Post("/user/author/bill", PointBillRequest{point}, Handling(ErrorCode::NEED_MORE_AUTHOR_POINT)));
}

}
