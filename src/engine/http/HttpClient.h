#pragma once

#include "engine/http/CookieJar.h"
#include "engine/http/HttpRequest.h"
#include "engine/http/HttpResponse.h"
#include "engine/tasks/Task.h"

#include <chrono>

namespace Trellis
{

struct HttpTimeouts
{
    std::chrono::milliseconds Connect = std::chrono::seconds(20);
    std::chrono::milliseconds Request = std::chrono::seconds(60);
};

enum class Redirects
{
    AsABrowser,
    // For an API: none to another authority, which would get the secrets and be believed, and none that turns a change into a GET.
    Strict,
};

// Speaks http and https alone. A redirect that is not followed is the response. A failure is an outcome of the response, not an error of
// the task.
namespace HttpClient
{

// Answers in a later frame. The token aborts the request and cancels the task.
Task<HttpResponse> SendAsync(HttpRequest, CancellationToken = {}, Redirects = Redirects::AsABrowser);

// Holds up the main thread, and passes the cache by.
HttpResponse SendBlocking(HttpRequest);

// Sleeps until an answer waits for the next frame or the file descriptor can be read, and at most until the given time.
void WaitForAnswer(std::chrono::steady_clock::time_point, int signal);

CookieJar& Cookies();

// In real time, whatever the clock of the frame loop does. They hold until Shutdown.
void SetTimeouts(HttpTimeouts);

// For tests: these certificates, in PEM form, take the place of the system's until Shutdown.
void TrustOnly(std::string certificates);

}

}
