#pragma once

#include "engine/base/Bytes.h"
#include "server/Call.h"

#include <string>

namespace Plumvine::Server::Secrets
{

// 256 random bits, safe in cookies and addresses.
std::string NewToken();

// What is stored in the place of a token.
std::string Digest(std::string_view token);

// The app sends an unsalted hash of the password, which is as good as the password itself: so it is hashed once more.
PasswordHash HashPassword(std::string_view sent);
bool IsPasswordOf(User const&, std::string_view sent);

// A version 4 UUID made of the first 16 bytes.
std::string ToUuid(Bytes);

// Returns its secret.
std::string Issue(Call&, Grant);

// Null when the secret is unknown, used up, too old or for something else.
Grant const* FindGrant(Call&, GrantKind, std::string_view secret);
void UseUp(Call&, std::string_view secret);

}
