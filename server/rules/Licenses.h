#pragma once

#include "server/Call.h"

namespace Plumvine::Server::Licenses
{

bool IsPaid(Novel const&, Episode const&);

// The caller's right to the episode. A rental stays one after its end, which the app then tells.
License Of(Call const&, Episode const&);

bool IsRunningRental(Call const&, License const&);
bool AllowsReading(Call const&, License const&);

}
