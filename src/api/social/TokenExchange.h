#pragma once

#include "api/social/ISocialSignInPlugin.h"

namespace Plumvine::Network
{

// The access token that the provider gives for the code; empty when it gives none. Some providers want the state of the flow again.
Task<std::string> ExchangeCodeAsync(OAuth2Configuration provider, SocialCredential code, std::string state = {});

}
