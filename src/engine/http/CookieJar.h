#pragma once

#include "engine/storage/Paths.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Trellis
{

struct Url;

// Cookies by host, kept across runs in a file that is enciphered with the installation's key. A cookie only ever returns to the very host
// that it came from. An address that is not http or https has no cookies.
class CookieJar
{
public:
    CookieJar();
    CookieJar(CookieJar const&) = delete;
    CookieJar& operator=(CookieJar const&) = delete;
    ~CookieJar();

    // These go by the host of the address alone.
    std::optional<std::string> Find(std::string_view address, std::string_view name) const;
    void Set(std::string_view address, std::string name, std::string value);
    void Remove(std::string_view address, std::string_view name);
    void Clear(std::string_view address);

    // Takes the Set-Cookie headers of a reply.
    void Accept(Url const&, std::vector<std::string> const& headers);

    // The value of the Cookie header; empty when there is nothing to send.
    std::string HeaderFor(Url const&) const;

private:
    struct Cookie;

    static std::optional<Cookie> Parse(Url const&, std::string_view header);
    void Put(Cookie);
    void Save();

    Path m_file;
    std::vector<Cookie> m_cookies;
    std::string m_savedText = "[]";
};

}
