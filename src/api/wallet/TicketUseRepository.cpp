#include "api/wallet/TicketUseRepository.h"

#include "api/Calls.h"
#include "api/wallet/WalletPacketMapper.h"

namespace Plumvine::Network
{

namespace
{

ApiOptions Options()
{
    return Handling(ErrorCode::EXPIRED_PREMIUM_PASS);
}

}

Task<Result<Unit>> NetworkTicketUseRepository::Use(int64_t episodeId)
{
    return Send(Post("/content/novel/episode/license", LicenseRequest{episodeId, LicenseType::Free}, Options()));
}

Task<Result<Unit, ErrorCode>> NetworkTicketUseRepository::Use(TicketCategory category, int64_t episodeId)
{
    auto const type = WalletPacketMapper::ToLicenseType(category);
    if (!type)
        return Refuse<Unit>(ErrorCode::UNKNOWN_LICENSE_TYPE);
    auto const options = Handling(ErrorCode::EXPIRED_PREMIUM_PASS, ErrorCode::ALREADY_VALID_LICENSE);
    return Send<ErrorCode>(Post("/content/novel/episode/license", LicenseRequest{episodeId, *type}, options));
}

Task<Result<Unit, ErrorCode>> NetworkTicketUseRepository::Use(TicketCategory category, List<int64_t> episodeIds)
{
    auto const type = WalletPacketMapper::ToLicenseType(category);
    if (!type)
        return Refuse<Unit>(ErrorCode::UNKNOWN_LICENSE_TYPE);
    return Send<ErrorCode>(Post("/content/novel/episode/licenses", LicensesRequest{*type, std::move(episodeIds)}, Options()));
}

}
