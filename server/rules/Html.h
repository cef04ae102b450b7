#pragma once

#include "server/http/Message.h"

#include <string_view>

namespace Plumvine::Server
{

// A page in the app's colours. Both texts are HTML: nothing of a request or of a user belongs in them.
Response HtmlPage(std::string_view title, std::string_view content, int status = 200);

}
