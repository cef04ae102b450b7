#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace Trellis
{

// An absolute http or https address.
struct Url
{
    std::string Scheme; // In lower case, as the host is.
    std::string Host;
    int Port = 0;
    std::string Path; // Escaped, and at least "/".
    std::string Query; // Escaped, without the "?".

    // Spaces and letters beyond ASCII are escaped on the way. Nothing for any other scheme, or an address with a user name.
    static std::optional<Url> Parse(std::string_view);

    // Writes "%XX" for every byte but letters, digits, "-_.~" and the characters to keep.
    static std::string Escape(std::string_view, std::string_view keep = {});
    static std::string Unescape(std::string_view);

    // The unescaped names and values of "a=1&b=two+words". Of a repeated name the first value counts.
    static std::map<std::string, std::string> ParseQuery(std::string_view);

    bool IsSecure() const { return Scheme == "https"; }
    bool IsLoopback() const;

    // The host, with the port when that is not the scheme's own.
    std::string Authority() const;
    std::string ToString() const;
};

}
