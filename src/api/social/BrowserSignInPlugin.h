#pragma once

#include "api/social/ISocialSignInPlugin.h"

namespace Plumvine::Network
{

// The desktop's way: the provider's page opens in the system's browser and redirects to a port of this machine. A closed page sends no
// word, so the wait ends after two minutes, with the token, or when the plug-in is dropped.
class BrowserSignInPlugin final : public ISocialSignInPlugin
{
public:
    Task<SocialCredential> SignIn(SocialType, OAuth2Configuration, CancellationToken) override;

private:
    Task<SocialCredential> AuthorizeAsync(OAuth2Configuration, std::string state, CancellationToken);
};

}
