#pragma once

#include "engine/http/HttpClient.h"
#include "engine/http/Url.h"

#include <curl/curl.h>

#include <array>
#include <memory>

namespace Trellis
{

// One request on its way through resends and redirects. Whoever drives it runs the handle of Begin and hands the result to Finish, again
// and again until a response comes out. Private to the HTTP client.
class HttpExchange
{
public:
    HttpExchange(HttpRequest, Redirects, HttpTimeouts, std::string trustedCertificates, CookieJar&);
    HttpExchange(HttpExchange const&) = delete;
    HttpExchange& operator=(HttpExchange const&) = delete;

    CURL* Begin();
    void ReportProgress();
    std::optional<HttpResponse> Finish(CURLcode);

private:
    static size_t ReceiveHeader(char* data, size_t, size_t size, void* self);
    static size_t ReceiveBody(char* data, size_t, size_t size, void* self);

    void SetLimits();
    void SetMethodAndBody();
    void SetHeaders();
    bool PrepareResend(CURLcode);
    bool PrepareRedirect();
    HttpResponse Failure(CURLcode) const;

    HttpRequest m_request;
    Redirects m_redirects;
    HttpTimeouts m_timeouts;
    std::string m_trustedCertificates; // Empty for the system's.
    CookieJar& m_cookies;
    std::optional<Url> m_url;
    int m_redirectsLeft = 10;

    HttpResponse m_response;
    size_t m_reportedSize = 0;
    std::array<char, CURL_ERROR_SIZE> m_errorText{};
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> m_headerLines{nullptr, curl_slist_free_all};
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> m_handle{curl_easy_init(), curl_easy_cleanup};
};

}
