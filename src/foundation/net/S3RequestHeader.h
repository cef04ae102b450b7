#pragma once

#include "engine/format/DateTime.h"
#include "engine/http/HttpRequest.h"
#include "foundation/net/IAwsS3Configuration.h"

namespace Plumvine::S3::S3RequestHeader
{

// An unsent GET for a picture, which may be answered from the HTTP cache. Addresses come from outside, so only an https address of the
// configured bucket is signed. The settings may be null.
HttpRequest BuildRequestHeader(Settings::IAwsS3Configuration const* s3, std::string uri, DateTimeOffset now = DateTimeOffset::UtcNow());

}
