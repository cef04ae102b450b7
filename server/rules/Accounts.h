#pragma once

#include "server/Call.h"

#include <string>

namespace Plumvine::Server::Accounts
{

AccountPacket ToPacket(Call const&, User const&);
List<SocialType> SocialTypesOf(User const&);

// These refuse a text that is taken or unfit.
void RequireFreeEmail(Call&, std::string const&);
void RequireFreeNickname(Call&, std::string const&);

// The providers that this server plays give out "dev:google:ID" and the like. SocialIdIn refuses any other token.
std::string ProviderName(SocialType);
std::string SocialToken(SocialType, std::string const& socialId);
std::string SocialIdIn(SocialType, std::string const& token);

// Null when nobody has linked it.
User* FindBySocialId(Call&, SocialType, std::string const& socialId);

}
