#include "foundation/net/S3RequestHeader.h"

#include "engine/base/Ascii.h"
#include "engine/text/Pattern.h"
#include "foundation/net/AWS4SignerForAuthorizationHeader.h"

#include <fmt/format.h>

namespace Plumvine::S3::S3RequestHeader
{

namespace
{

using Signer = Corvelle::S3::Signers::AWS4SignerForAuthorizationHeader;

bool IsInBucket(Url const& url, std::string_view bucketName)
{
    // Anybody can get other names under this domain, so nothing but a region may follow the label "s3".
    static Pattern const S3_HOST_PATTERN(R"(\A(.+)\.s3\.(?:dualstack\.)?[a-z]{2}(?:-[a-z]+)+-[0-9]+\.amazonaws\.com\z)");
    auto const match = S3_HOST_PATTERN.Find(url.Host);
    return match && url.IsSecure() && EqualsIgnoringCase(match->Groups[1], bucketName);
}

Url SigningAddress(Settings::IAwsS3Configuration const& s3, std::string path)
{
    auto const regionPart = s3.Region.empty() || EqualsIgnoringCase(s3.Region, "us-east-1") ? "" : "-" + s3.Region;
    return {.Scheme = "https",
        .Host = ToLower(fmt::format("{}.s3{}.amazonaws.com", s3.BucketName, regionPart)),
        .Port = 443,
        .Path = std::move(path)};
}

}

HttpRequest BuildRequestHeader(Settings::IAwsS3Configuration const* s3, std::string uri, DateTimeOffset now)
{
    auto const url = Url::Parse(uri);
    HttpRequest request{.Address = std::move(uri), .UsesCache = true};
    if (!s3 || !url || !IsInBucket(*url, s3->BucketName))
        return request;

    Signer const signer{.EndpointUri = SigningAddress(*s3, url->Path), .HttpMethod = "GET", .Service = "s3", .Region = s3->Region};
    request.Headers = {{Signer::X_Amz_Content_SHA256, Signer::EMPTY_BODY_SHA256}, {"content-type", "text/plain"}};
    auto authorization = signer.ComputeSignature(request.Headers, Signer::EMPTY_BODY_SHA256, s3->AccessKeyId, s3->SecretAccessKey, now);
    request.Headers.Add("Authorization", std::move(authorization));
    return request;
}

}
