#pragma once

#include "server/ServerOptions.h"
#include "server/http/RequestContent.h"
#include "server/store/State.h"

#include <stdexcept>
#include <string>
#include <vector>

namespace Plumvine::Server
{

// Ends a call with one of the codes that the app knows.
class Refusal : public std::runtime_error
{
public:
    explicit Refusal(ErrorCode code, std::string const& message = {})
        : runtime_error(message.empty() ? ToString(code) : message)
        , m_code(code)
    {
    }

    ErrorCode Code() const { return m_code; }

private:
    ErrorCode m_code;
};

inline void Require(bool condition, ErrorCode otherwise = ErrorCode::INVALID_PARAM)
{
    if (!condition)
        throw Refusal(otherwise);
}

// Null when the map has no such key.
template<class Map>
auto* Find(Map& map, typename Map::key_type const& key)
{
    auto const found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

// One request as its endpoint sees it. The store is a copy, and with the cookies and mails it is dropped when the endpoint throws: an
// endpoint may change it before it has checked everything.
struct Call
{
    Request const& Http;
    State& Store;
    DateTimeOffset Now;
    std::string Host; // "http://127.0.0.1:PORT"
    RequestContent Content;
    std::string Argument; // What the "*" of the route stands for.
    Session Caller; // Empty on an open route.

    std::vector<std::string> Cookies; // Values of Set-Cookie.
    std::vector<Mail> Mails;

    User& Me() const { return Store.Users.at(Caller.UserId); }
};

}
