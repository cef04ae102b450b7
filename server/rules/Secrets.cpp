/*
 * Makes and checks secrets so that only their hashes need storing. Issue files a grant under the
 * digest of a new token, FindGrant looks it up by hashing the secret again, and UseUp removes it.
 * FindGrant takes nothing away, so a caller must call UseUp to make a grant count once.
 */
#include "server/rules/Secrets.h"

#include "engine/crypto/Crypto.h"

#include <fmt/format.h>

namespace Plumvine::Server::Secrets
{

namespace
{

// Far fewer than a public server would take: every test starts with hashing the sample passwords.
constexpr int passwordRounds = 2048;

// The salt goes in as its hex text, not as raw bytes, and the rounds are not stored: changing
// either makes the kept hashes fail.
std::string Stretch(std::string_view sent, std::string_view salt)
{
    return Crypto::ToHex(Crypto::Pbkdf2Sha1(AsBytes(sent), AsBytes(salt), passwordRounds, 20));
}

}

std::string NewToken()
{
    return Crypto::ToHex(Crypto::RandomBytes(32));
}

std::string Digest(std::string_view token)
{
    return Crypto::ToHex(Crypto::Sha256(AsBytes(token)));
}

PasswordHash HashPassword(std::string_view sent)
{
    auto const salt = Crypto::ToHex(Crypto::RandomBytes(16));
    return {salt, Stretch(sent, salt)};
}

bool IsPasswordOf(User const& user, std::string_view sent)
{
    return user.Password && Stretch(sent, user.Password->Salt) == user.Password->Hash;
}

std::string ToUuid(Bytes bytes)
{
    // Sets the version and variant bits: 0xFF becomes 0x4F here and 0xBF below.
    bytes.at(6) = (bytes.at(6) & 0x0F) | 0x40;
    bytes.at(8) = (bytes.at(8) & 0x3F) | 0x80;
    auto const hex = Crypto::ToHex(bytes);
    return fmt::format("{}-{}-{}-{}-{}", hex.substr(0, 8), hex.substr(8, 4), hex.substr(12, 4), hex.substr(16, 4), hex.substr(20, 12));
}

std::string Issue(Call& call, Grant grant)
{
    std::erase_if(call.Store.Grants, [&](auto const& entry) { return entry.second.ExpiredAt <= call.Now; });
    auto secret = NewToken();
    call.Store.Grants[Digest(secret)] = std::move(grant);
    return secret;
}

Grant const* FindGrant(Call& call, GrantKind kind, std::string_view secret)
{
    auto const* const grant = Find(call.Store.Grants, Digest(secret));
    // The pointer leads into the store and UseUp ends it, so copy what is needed first.
    return grant && grant->Kind == kind && call.Now < grant->ExpiredAt ? grant : nullptr;
}

void UseUp(Call& call, std::string_view secret)
{
    call.Store.Grants.erase(Digest(secret));
}

}
