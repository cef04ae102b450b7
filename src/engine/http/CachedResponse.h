#pragma once

#include "engine/http/HttpResponse.h"
#include "engine/storage/Paths.h"

#include <cstdint>
#include <optional>

namespace Trellis
{

// A reply as it is kept in the download cache. Private to the HTTP client.
class CachedResponse
{
public:
    // Nothing for a reply that must not be kept, or could never be used again. The body stays with the reply.
    static std::optional<CachedResponse> From(HttpResponse const&);

    static Path FileFor(std::string_view address);

    // For workers. A file that is missing or damaged is no entry, and a failure to write is only logged.
    static std::optional<CachedResponse> Read(Path const&);
    void Write(Path const&, ByteSpan body) const;

    bool IsFresh() const;

    // Makes a request ask whether the reply has changed.
    void AddConditions(HttpHeaders&) const;

    // Takes the headers of the answer that it has not.
    void Renew(HttpHeaders const&);

    // The body that was read moves into it.
    HttpResponse TakeResponse();

private:
    HttpHeaders m_headers;
    int64_t m_freshUntil = 0; // In seconds from the Unix epoch.
    Bytes m_body;
};

}
