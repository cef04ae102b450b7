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

// How much of a response arrives before its connection closes.
enum class Delivery
{
    Whole,
    Nothing,
    Half,
    HalfWithoutLength, // The header tells no length, so that nothing shows that more was to come.
};

struct Response
{
    int Status = 200;
    HttpHeaders Headers;
    std::string Body;
    Plumvine::Server::Delivery Delivery = Delivery::Whole;
    std::function<bool()> IsDue; // Asked until it says yes, and only then the response leaves.
};

}
