#include "engine/http/CookieJar.h"

#include "engine/base/Ascii.h"
#include "engine/base/Log.h"
#include "engine/crypto/Crypto.h"
#include "engine/http/Url.h"
#include "engine/json/Serialize.h"
#include "engine/storage/Files.h"
#include "engine/storage/InstallationKey.h"

#include <curl/curl.h>

#include <algorithm>

namespace Trellis
{

namespace
{

constexpr std::string_view keyPurpose = "cookies";

// Pictures come from any host, and the whole jar is written after each change. These are the least limits of RFC 6265.
constexpr size_t longestCookie = 4096;
constexpr int mostCookiesPerHost = 50;
constexpr int64_t longestLifeSeconds = int64_t{400} * 24 * 60 * 60;

int64_t NowInSeconds()
{
    return DateTimeOffset::UtcNow().ToUnixTimeSeconds();
}

std::string HostOf(std::string_view address)
{
    auto const url = Url::Parse(address);
    return url ? url->Host : "";
}

std::pair<std::string_view, std::string_view> SplitAtEquals(std::string_view text)
{
    auto const equals = text.find('=');
    return {Trim(text.substr(0, equals)), equals == std::string_view::npos ? "" : Trim(text.substr(equals + 1))};
}

bool FitsInHeader(std::string_view text)
{
    return std::ranges::none_of(text, [](char c) { return c == ';' || static_cast<uint8_t>(c) < ' '; });
}

}

struct CookieJar::Cookie
{
    std::string Host;
    std::string Name;
    std::string Value;
    std::string PathPrefix = "/";
    bool IsSecure = false;
    std::optional<int64_t> ExpiresAt;

    bool IsExpired() const { return ExpiresAt && *ExpiresAt <= NowInSeconds(); }

    bool IsSentTo(Url const& url) const
    {
        auto const isBelow = url.Path == PathPrefix || url.Path.starts_with(PathPrefix.ends_with('/') ? PathPrefix : PathPrefix + '/');
        return Host == url.Host && isBelow && (url.IsSecure() || !IsSecure) && !IsExpired();
    }

    TRELLIS_DESCRIBE(Cookie, Host, Name, Value, PathPrefix, IsSecure, ExpiresAt)
};

CookieJar::CookieJar()
    : m_file(Paths::Data() / "cookies.dat")
{
    try
    {
        auto const sealed = Files::ReadIfExists(m_file);
        if (!sealed)
            return;
        auto const plain = Crypto::Unseal(*sealed, InstallationKey::For(keyPurpose));
        if (!plain)
            throw FileError(m_file.string() + " is damaged");
        m_cookies = FromJson<std::vector<Cookie>>(ParseJson(AsText(*plain)));
        m_savedText = AsText(*plain);
    }
    catch (std::exception const& error)
    {
        Log::Warning("the cookies of the last run are lost: {}", error.what());
    }
}

CookieJar::~CookieJar() = default;

std::optional<std::string> CookieJar::Find(std::string_view address, std::string_view name) const
{
    auto const host = HostOf(address);
    auto const found = std::ranges::find_if(
        m_cookies, [&](Cookie const& cookie) { return cookie.Host == host && cookie.Name == name && !cookie.IsExpired(); });
    return found == m_cookies.end() ? std::nullopt : std::optional(found->Value);
}

void CookieJar::Set(std::string_view address, std::string name, std::string value)
{
    if (!FitsInHeader(name) || !FitsInHeader(value))
        throw std::invalid_argument("a cookie holds neither control characters nor a semicolon");
    if (auto host = HostOf(address); !host.empty())
        Put({.Host = std::move(host), .Name = std::move(name), .Value = std::move(value)});
    Save();
}

void CookieJar::Remove(std::string_view address, std::string_view name)
{
    std::erase_if(m_cookies, [host = HostOf(address), name](Cookie const& cookie) { return cookie.Host == host && cookie.Name == name; });
    Save();
}

void CookieJar::Clear(std::string_view address)
{
    std::erase_if(m_cookies, [host = HostOf(address)](Cookie const& cookie) { return cookie.Host == host; });
    Save();
}

void CookieJar::Accept(Url const& url, std::vector<std::string> const& headers)
{
    if (headers.empty())
        return;
    for (auto const& header : headers)
    {
        if (auto cookie = Parse(url, header))
            Put(std::move(*cookie));
    }
    Save();
}

std::string CookieJar::HeaderFor(Url const& url) const
{
    std::string header;
    for (auto const& cookie : m_cookies)
    {
        if (cookie.IsSentTo(url))
            header += fmt::format("{}{}={}", header.empty() ? "" : "; ", cookie.Name, cookie.Value);
    }
    return header;
}

std::optional<CookieJar::Cookie> CookieJar::Parse(Url const& url, std::string_view header)
{
    auto const pieces = Split(header, ';');
    auto const [name, value] = SplitAtEquals(pieces.front());
    auto const hasValue = pieces.front().find('=') != std::string_view::npos;
    if (header.size() > longestCookie || name.empty() || !hasValue || !FitsInHeader(name) || !FitsInHeader(value))
        return std::nullopt;

    auto const folder = url.Path.substr(0, std::max<size_t>(url.Path.rfind('/'), 1));
    Cookie cookie{.Host = url.Host, .Name = std::string(name), .Value = std::string(value), .PathPrefix = folder};
    std::optional<int64_t> maximumAge;
    for (auto const piece : std::span(pieces).subspan(1))
    {
        auto const [attribute, text] = SplitAtEquals(piece);
        if (EqualsIgnoringCase(attribute, "Path") && text.starts_with('/'))
            cookie.PathPrefix = text;
        else if (EqualsIgnoringCase(attribute, "Secure"))
            cookie.IsSecure = true;
        else if (EqualsIgnoringCase(attribute, "Max-Age"))
            maximumAge = ParseNumber<int64_t>(text);
        else if (auto const time = curl_getdate(std::string(text).c_str(), nullptr); time != -1 && EqualsIgnoringCase(attribute, "Expires"))
            cookie.ExpiresAt = time;
    }
    if (maximumAge)
        cookie.ExpiresAt = NowInSeconds() + std::clamp<int64_t>(*maximumAge, 0, longestLifeSeconds);
    return cookie;
}

void CookieJar::Put(Cookie cookie)
{
    auto const same = std::ranges::find_if(m_cookies, [&](Cookie const& other)
        { return other.Host == cookie.Host && other.Name == cookie.Name && other.PathPrefix == cookie.PathPrefix; });
    if (same != m_cookies.end())
    {
        *same = std::move(cookie);
        return;
    }
    if (std::ranges::count(m_cookies, cookie.Host, &Cookie::Host) >= mostCookiesPerHost)
        m_cookies.erase(std::ranges::find(m_cookies, cookie.Host, &Cookie::Host));
    m_cookies.push_back(std::move(cookie));
}

// At once rather than at the end of the run: a renewed token that a crash took along would sign the user out.
void CookieJar::Save()
{
    std::erase_if(m_cookies, [](Cookie const& cookie) { return cookie.IsExpired(); });
    auto text = ToText(ToJson(m_cookies));
    if (text == m_savedText)
        return;
    try
    {
        Files::Write(m_file, Crypto::Seal(AsBytes(text), InstallationKey::For(keyPurpose)));
        m_savedText = std::move(text);
    }
    catch (FileError const& error)
    {
        Log::Error("the cookies are not saved: {}", error.what());
    }
}

}
