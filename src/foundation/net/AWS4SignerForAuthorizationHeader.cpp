#include "foundation/net/AWS4SignerForAuthorizationHeader.h"

#include "engine/base/Ascii.h"
#include "engine/crypto/Crypto.h"

#include <fmt/format.h>

#include <map>
#include <ranges>

namespace Corvelle::S3::Signers
{

namespace
{

constexpr std::string_view SCHEME = "AWS4";
constexpr std::string_view ALGORITHM = "HMAC-SHA256";
constexpr std::string_view TERMINATOR = "aws4_request";

}

std::string AWS4SignerForAuthorizationHeader::ComputeSignature(
    HttpHeaders& headers, std::string_view bodyHash, std::string_view awsAccessKey, std::string_view awsSecretKey, DateTimeOffset now) const
{
    auto const utc = now.ToUniversalTime().Calendar();
    auto const date = fmt::format("{:04}{:02}{:02}", utc.Year, utc.Month, utc.Day);
    auto const timestamp = fmt::format("{}T{:02}{:02}{:02}Z", date, utc.Hour, utc.Minute, utc.Second);
    headers.Set(X_Amz_Date, timestamp);
    headers.Set("Host", EndpointUri.Authority());

    std::map<std::string, std::string> sorted;
    for (auto const& [name, value] : headers)
        sorted[ToLower(name)] = fmt::format("{}", fmt::join(SplitWords(value), " "));
    std::string canonicalHeaders;
    for (auto const& [name, value] : sorted)
        canonicalHeaders += fmt::format("{}:{}\n", name, value);
    auto const signedHeaders = fmt::format("{}", fmt::join(std::views::keys(sorted), ";"));

    auto const path = EndpointUri.Path.empty() ? "/" : Url::Escape(Url::Unescape(EndpointUri.Path), "/");
    auto const canonicalRequest = fmt::format("{}\n{}\n\n{}\n{}\n{}", HttpMethod, path, canonicalHeaders, signedHeaders, bodyHash);
    auto const scope = fmt::format("{}/{}/{}/{}", date, Region, Service, TERMINATOR);
    auto const stringToSign
        = fmt::format("{}-{}\n{}\n{}\n{}", SCHEME, ALGORITHM, timestamp, scope, Crypto::ToHex(Crypto::Sha256(AsBytes(canonicalRequest))));

    // The first four steps give the signing key, the last one the signature.
    auto code = ToBytes(fmt::format("{}{}", SCHEME, awsSecretKey));
    for (auto const step : std::initializer_list<std::string_view>{date, Region, Service, TERMINATOR, stringToSign})
        code = Crypto::HmacSha256(code, AsBytes(step));

    return fmt::format("{}-{} Credential={}/{}, SignedHeaders={}, Signature={}", SCHEME, ALGORITHM, awsAccessKey, scope, signedHeaders,
        Crypto::ToHex(code));
}

}
