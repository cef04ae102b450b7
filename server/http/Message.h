#pragma once

#include "core/Namespaces.h"
#include "engine/http/HttpHeaders.h"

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
    int Status = 200;
    HttpHeaders Headers;
    std::string Body;
};

}
