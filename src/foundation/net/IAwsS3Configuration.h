#pragma once

#include "core/Namespaces.h"
#include "engine/base/Describe.h"

#include <string>

namespace Plumvine::Settings
{

// Access to the object storage. The values come from the configuration file; the secret is never logged or shown.
struct IAwsS3Configuration
{
    std::string Region;
    std::string BucketName;
    std::string AccessKeyId;
    std::string SecretAccessKey;

    TRELLIS_DESCRIBE(IAwsS3Configuration, Region, BucketName, AccessKeyId, SecretAccessKey)
};

}
