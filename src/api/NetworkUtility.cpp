#include "api/NetworkUtility.h"

#include "engine/crypto/Crypto.h"

namespace Plumvine::Network
{

std::string NetworkUtility::HashPassword(std::string_view password)
{
    return Crypto::ToBase64(Crypto::Sha256(AsBytes(password)));
}

}
