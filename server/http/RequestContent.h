#pragma once

#include "engine/json/Json.h"
#include "server/http/Message.h"

#include <map>
#include <optional>
#include <string>

namespace Plumvine::Server
{

// What a request says, whether as JSON, as a multipart body, as a urlencoded form or in its query.
struct RequestContent
{
    // Throws JsonError for anything but one object or a whole form of UTF-8 texts.
    static RequestContent Parse(Request const&);

    Json Fields = Json::object();
    std::map<std::string, std::string> Files; // By the name of their part.
};

std::optional<std::string> FindCookie(Request const&, std::string_view name);

}
