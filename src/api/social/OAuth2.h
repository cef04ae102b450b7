#pragma once

#include "core/Namespaces.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/AccountEnums.h"
#include "foundation/settings/ServerConfiguration.h"

#include <string>

namespace Plumvine::Network::OAuth2
{

// Holds until Shutdown.
void SetServerConfiguration(IServerConfiguration);

namespace Android
{

// The provider's access token. Empty when the user gave up, when anything failed, and for a type other than Google, Kakao and Naver.
// The wait for the user ends with the token, or with a new call.
Task<std::string> Login(SocialType, CancellationToken = {});

}

}
