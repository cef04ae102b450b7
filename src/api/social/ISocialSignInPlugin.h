#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Object.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/AccountEnums.h"
#include "foundation/settings/ServerConfiguration.h"

#include <string>

namespace Plumvine::Network
{

struct SocialCredential
{
    // Google's authorisation code, or the access token of another provider. Empty when it was given up or anything failed.
    std::string Value;

    // Where the code was delivered, which its exchange must name again. Empty on a phone.
    std::string RedirectUri;
};

// How one platform asks the user to sign in with a provider.
class ISocialSignInPlugin : public Object
{
public:
    virtual Task<SocialCredential> SignIn(SocialType, OAuth2Configuration, CancellationToken) = 0;
};

}
