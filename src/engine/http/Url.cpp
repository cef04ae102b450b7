#include "engine/http/Url.h"

#include "engine/base/Ascii.h"
#include "engine/base/Guards.h"

#include <curl/curl.h>
#include <fmt/format.h>

#include <algorithm>
#include <memory>

namespace Trellis
{

namespace
{

bool IsUnreserved(char c)
{
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9')
        || std::string_view("-_.~").find(c) != std::string_view::npos;
}

std::string PartOf(CURLU* url, CURLUPart part, unsigned flags = 0)
{
    char* text = nullptr;
    auto const release = Finally([&text] { curl_free(text); });
    return curl_url_get(url, part, &text, flags) == CURLUE_OK ? text : "";
}

}

std::optional<Url> Url::Parse(std::string_view text)
{
    std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> const parsed(curl_url(), curl_url_cleanup);
    auto const escaped = Escape(Trim(text), ":/?#[]@!$&'()*+,;=%");
    if (curl_url_set(parsed.get(), CURLUPART_URL, escaped.c_str(), 0) != CURLUE_OK || !PartOf(parsed.get(), CURLUPART_USER).empty())
        return std::nullopt;

    Url url{.Scheme = ToLower(PartOf(parsed.get(), CURLUPART_SCHEME)),
        .Host = ToLower(PartOf(parsed.get(), CURLUPART_HOST)),
        .Port = ParseNumber<int>(PartOf(parsed.get(), CURLUPART_PORT, CURLU_DEFAULT_PORT)).value_or(0),
        .Path = PartOf(parsed.get(), CURLUPART_PATH),
        .Query = PartOf(parsed.get(), CURLUPART_QUERY)};
    return url.Scheme == "http" || url.IsSecure() ? std::optional(std::move(url)) : std::nullopt;
}

std::string Url::Escape(std::string_view text, std::string_view keep)
{
    std::string escaped;
    for (auto const c : text)
    {
        if (IsUnreserved(c) || keep.find(c) != std::string_view::npos)
            escaped += c;
        else
            escaped += fmt::format("%{:02X}", static_cast<uint8_t>(c));
    }
    return escaped;
}

std::string Url::Unescape(std::string_view text)
{
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i)
    {
        uint8_t byte = 0;
        auto const* const digits = text.data() + i + 1;
        auto const isEscape = text[i] == '%' && i + 2 < text.size() && std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2;
        plain += isEscape ? static_cast<char>(byte) : text[i];
        i += isEscape ? 2 : 0;
    }
    return plain;
}

std::map<std::string, std::string> Url::ParseQuery(std::string_view query)
{
    auto const decode = [](std::string_view text) { return Unescape(ReplaceAll(text, "+", " ")); };
    std::map<std::string, std::string> fields;
    for (auto const field : Split(query, '&'))
    {
        if (auto const sign = field.find('='); sign != std::string_view::npos)
            fields.emplace(decode(field.substr(0, sign)), decode(field.substr(sign + 1)));
    }
    return fields;
}

bool Url::IsLoopback() const
{
    return Host == "localhost" || Host == "127.0.0.1" || Host == "[::1]";
}

std::string Url::Authority() const
{
    return Port == (IsSecure() ? 443 : 80) ? Host : fmt::format("{}:{}", Host, Port);
}

std::string Url::ToString() const
{
    return fmt::format("{}://{}{}{}{}", Scheme, Authority(), Path, Query.empty() ? "" : "?", Query);
}

}
