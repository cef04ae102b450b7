#pragma once

#include <nlohmann/json.hpp>

#include <stdexcept>
#include <string>
#include <string_view>

namespace Trellis
{

// Members keep the order of their document.
using Json = nlohmann::ordered_json;

// Reads "items[2].novelId: expected a whole number, found a text". It never quotes a value, which might be a secret.
class JsonError : public std::runtime_error
{
public:
    explicit JsonError(std::string const& problem, std::string path = {});

    std::string const& Path() const { return m_path; }

    // The same error as seen from the enclosing object or array.
    JsonError InMember(std::string_view name) const;
    JsonError InElement(size_t index) const;

private:
    JsonError Under(std::string step) const;

    std::string m_problem;
    std::string m_path;
};

// Throws JsonError. Use it for all text from outside: unlike Json::parse it refuses nesting deep enough to overflow the stack.
Json ParseJson(std::string_view text);

// Unlike Json::dump these don't throw on broken UTF-8: it becomes U+FFFD.
std::string ToText(Json const&);
std::string ToIndentedText(Json const&);

// Without regard to case, the exact spelling first. Null when there is no such member or the value is no object.
Json const* FindMember(Json const& object, std::string_view name);

}
