#pragma once

#include "core/Namespaces.h"
#include "engine/http/HttpHeaders.h"

#include <functional>
#include <string>

namespace Plumvine::Server
{

struct Request
{
    std::string Method;
    std::string Path;
    std::string Query; // Escaped, without the "?".
    HttpHeaders Headers;
    std::string Body;
};

struct Response
{
    static constexpr int hangUp = 0; // In place of a status: nothing is sent.

    int Status = 200;
    HttpHeaders Headers;
    std::string Body;
    std::function<bool()> IsDue; // Asked until it says yes, and only then the response leaves.
};

}
