#pragma once

#include "foundation/settings/ServerConfiguration.h"

namespace Plumvine::Settings
{

using IAwsS3Configuration = AwsS3Configuration;

}
