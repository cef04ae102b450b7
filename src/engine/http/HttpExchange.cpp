#include "engine/http/HttpExchange.h"

#include "engine/base/Ascii.h"

#include <fmt/format.h>

#include <algorithm>

namespace Trellis
{

namespace
{

template<class T>
T InfoOf(CURL* handle, CURLINFO info)
{
    T value{};
    curl_easy_getinfo(handle, info, &value);
    return value;
}

bool IsOneLine(std::string_view text)
{
    using namespace std::string_view_literals;
    return text.find_first_of("\r\n\0"sv) == std::string_view::npos;
}

}

HttpExchange::HttpExchange(
    HttpRequest request, Redirects redirects, HttpTimeouts timeouts, std::string trustedCertificates, CookieJar& cookies)
    : m_request(std::move(request))
    , m_redirects(redirects)
    , m_timeouts(timeouts)
    , m_trustedCertificates(std::move(trustedCertificates))
    , m_cookies(cookies)
    , m_url(Url::Parse(m_request.Address))
{
    for (auto const& [name, value] : m_request.Headers)
    {
        if (!IsOneLine(name) || !IsOneLine(value))
            throw std::invalid_argument("a header of a request holds a line break");
    }
}

CURL* HttpExchange::Begin()
{
    auto* const handle = m_handle.get();
    m_response = {};
    m_reportedSize = 0;
    m_errorText = {};
    curl_easy_reset(handle);

    // A handle without an address fails like any other transfer, and so in a later frame.
    if (!m_url)
        return handle;

    curl_easy_setopt(handle, CURLOPT_URL, m_url->ToString().c_str());
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_ACCEPT_ENCODING, "");
    curl_easy_setopt(handle, CURLOPT_SUPPRESS_CONNECT_HEADERS, 1L);
    curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, m_errorText.data());
    curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, &ReceiveHeader);
    curl_easy_setopt(handle, CURLOPT_HEADERDATA, this);
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &ReceiveBody);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
    if (m_url->IsLoopback())
        curl_easy_setopt(handle, CURLOPT_PROXY, "");
    if (!m_trustedCertificates.empty())
    {
        curl_blob const certificates{m_trustedCertificates.data(), m_trustedCertificates.size(), CURL_BLOB_COPY};
        curl_easy_setopt(handle, CURLOPT_CAINFO_BLOB, &certificates);
    }
    SetLimits();
    SetMethodAndBody();
    SetHeaders();
    return handle;
}

void HttpExchange::SetLimits()
{
    auto* const handle = m_handle.get();
    curl_easy_setopt(handle, CURLOPT_MAXFILESIZE_LARGE, static_cast<curl_off_t>(m_request.MaximumReplySize));
    curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(m_timeouts.Connect.count()));
    if (m_request.MayTakeLong)
    {
        curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
        curl_easy_setopt(
            handle, CURLOPT_LOW_SPEED_TIME, static_cast<long>(std::chrono::ceil<std::chrono::seconds>(m_timeouts.Request).count()));
    }
    else
    {
        curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, static_cast<long>(m_timeouts.Request.count()));
    }
}

void HttpExchange::SetMethodAndBody()
{
    auto* const handle = m_handle.get();
    auto const isGet = m_request.Method == HttpMethod::Get;
    if (!isGet || !m_request.Body.empty())
    {
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(m_request.Body.size()));
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, m_request.Body.empty() ? "" : AsText(m_request.Body).data());
    }
    curl_easy_setopt(handle, CURLOPT_CUSTOMREQUEST, ToUpper(EnumName(m_request.Method)).c_str());

    // On a reused connection that closes without an answer the library sends any request again, and a purchase must not happen twice.
    curl_easy_setopt(handle, CURLOPT_FRESH_CONNECT, isGet ? 0L : 1L);
}

void HttpExchange::SetHeaders()
{
    auto headers = m_request.Headers;
    if (auto cookies = m_cookies.HeaderFor(*m_url); !cookies.empty())
        headers.Set("Cookie", std::move(cookies));

    // An empty value keeps the library from adding a header of its own.
    headers.Set("Expect", "");
    if (!headers.Find("Content-Type"))
        headers.Add("Content-Type", "");

    m_headerLines.reset();
    for (auto const& [name, value] : headers)
        m_headerLines.reset(curl_slist_append(m_headerLines.release(), fmt::format("{}: {}", name, value).c_str()));
    curl_easy_setopt(m_handle.get(), CURLOPT_HTTPHEADER, m_headerLines.get());
}

size_t HttpExchange::ReceiveHeader(char* data, size_t, size_t size, void* self)
{
    auto& response = static_cast<HttpExchange*>(self)->m_response;
    std::string_view const line(data, size);
    if (!line.starts_with("HTTP/"))
    {
        response.Headers.AddLine(line);
        return size;
    }
    // "HTTP/1.1 404 Not Found" begins a reply; an interim one may have come before it.
    auto const afterStatus = line.find(' ', line.find(' ') + 1);
    response.Reason = afterStatus == std::string_view::npos ? "" : Trim(line.substr(afterStatus));
    response.Headers = {};
    return size;
}

size_t HttpExchange::ReceiveBody(char* data, size_t, size_t size, void* self)
{
    auto& exchange = *static_cast<HttpExchange*>(self);
    auto& body = exchange.m_response.Body;
    if (std::cmp_greater(body.size() + size, exchange.m_request.MaximumReplySize))
        return 0;
    // A picture is megabytes long, and would be moved again and again as it grows.
    if (auto const stated = InfoOf<curl_off_t>(exchange.m_handle.get(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T); body.empty() && stated > 0)
        body.reserve(static_cast<size_t>(std::min<int64_t>(stated, exchange.m_request.MaximumReplySize)));
    auto const bytes = AsBytes({data, size});
    body.insert(body.end(), bytes.begin(), bytes.end());
    return size;
}

void HttpExchange::ReportProgress()
{
    if (std::exchange(m_reportedSize, m_response.Body.size()) == m_response.Body.size())
        return;
    if (auto const total = InfoOf<curl_off_t>(m_handle.get(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T); total > 0)
        m_request.OnProgress(InfoOf<curl_off_t>(m_handle.get(), CURLINFO_SIZE_DOWNLOAD_T), total);
}

std::optional<HttpResponse> HttpExchange::Finish(CURLcode result)
{
    if (!m_url)
        return HttpResponse{.Error = "the address is no http or https address"};

    m_cookies.Accept(*m_url, m_response.Headers.FindAll("Set-Cookie"));
    if (result != CURLE_OK)
        return PrepareResend(result) ? std::nullopt : std::optional(Failure(result));

    m_response.Outcome = HttpOutcome::Finished;
    m_response.Status = static_cast<int>(InfoOf<long>(m_handle.get(), CURLINFO_RESPONSE_CODE));
    m_response.TellsItsEnd = InfoOf<long>(m_handle.get(), CURLINFO_HTTP_VERSION) >= CURL_HTTP_VERSION_2_0
        || m_response.Headers.Find("Content-Length") || m_response.Headers.Find("Transfer-Encoding");
    return PrepareRedirect() ? std::nullopt : std::optional(std::move(m_response));
}

bool HttpExchange::PrepareResend(CURLcode result)
{
    constexpr std::array connectionFailures{CURLE_COULDNT_RESOLVE_HOST, CURLE_COULDNT_CONNECT, CURLE_SSL_CONNECT_ERROR, CURLE_SEND_ERROR,
        CURLE_RECV_ERROR, CURLE_GOT_NOTHING, CURLE_PARTIAL_FILE, CURLE_HTTP2, CURLE_HTTP2_STREAM};
    return m_request.Method == HttpMethod::Get && std::ranges::count(connectionFailures, result) > 0 && m_request.Resends-- > 0;
}

// A redirect that is not followed, such as one from https to http, is the response.
bool HttpExchange::PrepareRedirect()
{
    auto const* const location = InfoOf<char*>(m_handle.get(), CURLINFO_REDIRECT_URL);
    auto target = location && m_response.Status != 304 ? Url::Parse(location) : std::nullopt;
    if (!target || (m_url->IsSecure() && !target->IsSecure()) || m_redirectsLeft-- == 0)
        return false;

    auto const turnsIntoGet = m_response.Status == 303 || (m_response.Status < 303 && m_request.Method == HttpMethod::Post);
    auto const leaves = target->Authority() != m_url->Authority();
    if (m_redirects == Redirects::Strict && (leaves || (turnsIntoGet && m_request.Method != HttpMethod::Get)))
        return false;
    if (turnsIntoGet)
    {
        m_request.Method = HttpMethod::Get;
        m_request.Body.clear();
        m_request.Headers.Remove("Content-Type");
    }
    if (leaves)
    {
        for (auto const* const name : {"Authorization", "Cookie", "Host"})
            m_request.Headers.Remove(name);
    }
    m_url = std::move(target);
    return true;
}

HttpResponse HttpExchange::Failure(CURLcode result) const
{
    if (result == CURLE_FILESIZE_EXCEEDED || result == CURLE_WRITE_ERROR)
        return {.Outcome = HttpOutcome::Aborted, .Error = "the reply is too long"};

    HttpResponse failure{.Error = m_errorText.front() ? m_errorText.data() : curl_easy_strerror(result)};
    if (result == CURLE_OPERATION_TIMEDOUT)
        failure.Outcome
            = InfoOf<long>(m_handle.get(), CURLINFO_REQUEST_SIZE) == 0 ? HttpOutcome::ConnectionTimedOut : HttpOutcome::TimedOut;
    return failure;
}

}
