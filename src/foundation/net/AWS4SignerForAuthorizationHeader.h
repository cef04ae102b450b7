#pragma once

#include "core/Namespaces.h"
#include "engine/format/DateTime.h"
#include "engine/http/HttpHeaders.h"
#include "engine/http/Url.h"

#include <string>
#include <string_view>

namespace Corvelle::S3::Signers
{

// One signing by Signature Version 4, of a request without a query.
struct AWS4SignerForAuthorizationHeader
{
    static constexpr auto X_Amz_Date = "X-Amz-Date";
    static constexpr auto X_Amz_Content_SHA256 = "X-Amz-Content-SHA256";
    static constexpr auto EMPTY_BODY_SHA256 = "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855";

    Url EndpointUri;
    std::string HttpMethod;
    std::string Service;
    std::string Region;

    // Adds the date and the host to the headers, signs them all, and returns the value of the Authorization header.
    std::string ComputeSignature(
        HttpHeaders&, std::string_view bodyHash, std::string_view awsAccessKey, std::string_view awsSecretKey, DateTimeOffset now) const;
};

}
