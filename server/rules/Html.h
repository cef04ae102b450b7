#pragma once

#include "server/Call.h"

#include <string_view>

namespace Plumvine::Server
{

// Both texts are HTML: nothing of a request or of a user belongs in them.
struct PageText
{
    std::string_view Title;
    std::string_view Content;
};

// A page in the app's colours, in the language that the browser asks for first. Korean serves a browser that asks for none.
Response HtmlPage(Call const&, PageText const& korean, PageText const& english, int status = 200);

}
