#pragma once

#include "api/ApiRequest.h"
#include "api/Quietly.h"
#include "engine/tasks/Task.h"
#include "foundation/net/WebService.h"
#include "foundation/settings/ServerConfiguration.h"

#include <functional>

namespace Plumvine::Network::WebServiceHelper
{

// Both hold until Shutdown. The configuration gives the web service its host.
void SetWebService(Ref<Corvelle::Network::WebService>);
void SetServerConfiguration(IServerConfiguration);

IServerConfiguration const& GetServerConfiguration();

bool HasRefreshToken();
void ClearCookies();

// One call. Its waiter hears of a failure first; then, unless the options list the code, the global error dialog does. The reader
// gets null for a reply without a body, and fails the call by throwing JsonError. The answer always comes in a later frame.
Task<ApiResult<>> Request(ApiRequest, std::function<void(Json const& reply)> read = nullptr);

}
