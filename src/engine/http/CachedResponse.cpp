#include "engine/http/CachedResponse.h"

#include "engine/base/Ascii.h"
#include "engine/base/Log.h"
#include "engine/crypto/Crypto.h"
#include "engine/format/DateTime.h"
#include "engine/storage/DownloadCache.h"
#include "engine/storage/Files.h"

#include <curl/curl.h>

#include <algorithm>

namespace Trellis
{

namespace
{

// The file holds a SHA-256 of all that follows it, a line with the end of freshness, the header lines, an empty line and the body.
constexpr size_t checksumSize = 32;

int64_t NowInSeconds()
{
    return DateTimeOffset::UtcNow().ToUnixTimeSeconds();
}

// What follows the first directive of Cache-Control that begins so.
std::optional<std::string> Directive(HttpHeaders const& headers, std::string_view start)
{
    auto const control = ToLower(headers.Find("Cache-Control").value_or(""));
    for (auto const piece : Split(control, ','))
    {
        if (Trim(piece).starts_with(start))
            return std::string(Trim(piece).substr(start.size()));
    }
    return std::nullopt;
}

int64_t FreshUntil(HttpHeaders const& headers)
{
    if (Directive(headers, "no-cache"))
        return 0;
    if (auto const maximumAge = Directive(headers, "max-age="))
        return NowInSeconds() + ParseNumber<uint32_t>(*maximumAge).value_or(0)
            - ParseNumber<uint32_t>(headers.Find("Age").value_or("")).value_or(0);
    return curl_getdate(headers.Find("Expires").value_or("").c_str(), nullptr);
}

}

std::optional<CachedResponse> CachedResponse::From(HttpResponse const& response)
{
    if (response.Status != 200 || !response.TellsItsEnd || Directive(response.Headers, "no-store"))
        return std::nullopt;
    CachedResponse entry;
    entry.Renew(response.Headers);
    if (!entry.IsFresh() && !entry.m_headers.Find("ETag") && !entry.m_headers.Find("Last-Modified"))
        return std::nullopt;
    return entry;
}

Path CachedResponse::FileFor(std::string_view address)
{
    return DownloadCache::Folder() / Crypto::ToHex(Crypto::Sha256(AsBytes(address))).append(DownloadCache::responseExtension);
}

std::optional<CachedResponse> CachedResponse::Read(Path const& file)
{
    Bytes bytes;
    try
    {
        bytes = Files::ReadIfExists(file).value_or(Bytes());
    }
    catch (FileError const& error)
    {
        Log::Warning("{}", error.what());
    }
    auto const checksum = ByteSpan(bytes).first(std::min(bytes.size(), checksumSize));
    auto const text = AsText(bytes).substr(checksum.size());
    auto const headEnd = text.find("\n\n");
    if (headEnd == std::string_view::npos || !std::ranges::equal(checksum, Crypto::Sha256(AsBytes(text))))
        return std::nullopt;

    CachedResponse entry;
    auto const lines = Split(text.substr(0, headEnd), '\n');
    entry.m_freshUntil = ParseNumber<int64_t>(lines.front()).value_or(0);
    for (auto const line : lines)
        entry.m_headers.AddLine(line);
    entry.m_body = ToBytes(text.substr(headEnd + 2));
    DownloadCache::MarkUsed(file);
    return entry;
}

void CachedResponse::Write(Path const& file, ByteSpan body) const
{
    auto text = fmt::format("{}\n", m_freshUntil);
    for (auto const& [name, value] : m_headers)
        text += fmt::format("{}: {}\n", name, value);
    text.append("\n").append(AsText(body));
    try
    {
        Files::WriteText(file, std::string(AsText(Crypto::Sha256(AsBytes(text)))) + text, Files::Kind::Replaceable);
    }
    catch (FileError const& error)
    {
        Log::Warning("{}", error.what());
    }
}

bool CachedResponse::IsFresh() const
{
    return NowInSeconds() < m_freshUntil;
}

void CachedResponse::AddConditions(HttpHeaders& headers) const
{
    if (auto tag = m_headers.Find("ETag"))
        headers.Set("If-None-Match", std::move(*tag));
    else if (auto time = m_headers.Find("Last-Modified"))
        headers.Set("If-Modified-Since", std::move(*time));
}

void CachedResponse::Renew(HttpHeaders const& headers)
{
    m_headers.Remove("Age");
    for (auto const* const name : {"Age", "Cache-Control", "Content-Type", "ETag", "Expires", "Last-Modified"})
    {
        if (auto value = headers.Find(name))
            m_headers.Set(name, std::move(*value));
    }
    m_freshUntil = FreshUntil(m_headers);
}

HttpResponse CachedResponse::TakeResponse()
{
    return {.Outcome = HttpOutcome::Finished,
        .Status = 200,
        .Reason = "OK",
        .Headers = m_headers,
        .Body = std::move(m_body),
        .IsFromCache = true};
}

}
