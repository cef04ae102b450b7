#pragma once

#include "server/Call.h"

#include <string>

namespace Plumvine::Server::Sessions
{

// These three refuse a banned user.
void Open(Call&, User const&, std::string const& deviceId);
Session Authenticate(Call&);
User& Renew(Call&);

// Ends the session that the cookies name, if there is one, and takes the cookies back.
void Close(Call&);

// Ends the sessions of the user, except that of the caller.
void CloseOthers(Call&, std::string const& userId);

}
