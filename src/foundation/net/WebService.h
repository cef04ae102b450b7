#pragma once

#include "core/Namespaces.h"
#include "engine/http/HttpRequest.h"
#include "engine/json/Json.h"
#include "engine/tasks/Task.h"

#include <functional>
#include <optional>
#include <string>
#include <variant>

namespace Corvelle::Network
{

struct WebServiceParameters
{
    std::string AppVersion;
    std::string Host; // Scheme, host and an optional path, without a trailing "/".
    Callback<int, std::string const&> OnGlobalServerError;
    bool DebugCookie = false;
};

// No body, a JSON body (ToJson of a packet), or a urlencoded form.
using WebForm = std::variant<std::monostate, Json, FormFields>;

// Makes the body multipart: the members of the form become its text fields.
struct WebAttachment
{
    std::string FieldName;
    Bytes Content;
    std::function<Bytes()> MakeContent; // In place of the content. It runs on a worker, and the call keeps its turn meanwhile.
};

// The way on to the global error handler, for the codes that a caller does not handle itself.
using NextErrorHandler = std::function<void(int code, std::string const& message)>;

struct ApiCall
{
    // "/path" or "path" below the host, or an absolute address. Only the first kind renews an expired sign-in.
    std::string ApiName;
    HttpMethod Method = HttpMethod::Get;
    Callback<float> Progress; // In percent.
    WebForm Form;
    std::optional<WebAttachment> Attachment;

    // The reply is null when it had no body.
    Callback<Json const&> OnResult;
    Callback<int, std::string const&, NextErrorHandler const&> OnError;

    // Asked when it is the call's turn. On false it is dropped from the queue.
    std::function<bool()> IsWanted;

    // Refuses every further call until this one has its answer.
    bool IgnoreNextRequest = false;
    int RetryCount = 0;
};

// The one way to the server: calls go one at a time, in the order of issue. The sign-in lives in HttpClient::Cookies.
class WebService : public Object
{
public:
    static constexpr int REQUEST_TIMED_OUT = -9;
    static constexpr int CONNECTION_TIMED_OUT = -8;
    static constexpr int REQUEST_ABORTED = -7;
    static constexpr int CALLBACK_ERROR = -6;
    static constexpr int INVALID_JSON_ERROR = -5;
    static constexpr int INVALID_SERVER_RESPONSE_ERROR = -4;
    static constexpr int REQUEST_CANCELLED = -3;
    static constexpr int REQUEST_ERROR = -2;
    static constexpr int UNKNOWN_ERROR = -1;

    void Init(WebServiceParameters);

    void SetHost(std::string host) { m_host = std::move(host); }
    std::string const& GetHost() const { return m_host; }

    // Ends when the callbacks have run. A call that is refused, or dropped from the queue, gets REQUEST_CANCELLED and ends cancelled.
    // When the request cannot be built, the task fails and no callback runs.
    Task<> CallAPI(ApiCall);

    void HandleGlobalError(int code, std::string const& message) const;

    std::string ConvertToServerUri(std::string const& apiName) const;
    HttpRequest BuildRequest(ApiCall const&);

private:
    struct Reply;

    int GetRequestID();
    void ResetQueue();
    Task<Reply> CallWithRenewalAsync(ApiCall);
    Task<Reply> CallAPIInternal(HttpRequest);
    void Deliver(ApiCall const&, Reply const&);
    void DeliverError(ApiCall const&, int code, std::string const& message);

    std::string m_appVersion;
    std::string m_host;
    int m_processID = 0;
    int m_ID = 0;
    CancellationTokenSource m_cancellationTokenSource;
    Callback<int, std::string const&> m_globalErrorHandler;
    bool m_isIgnoreMode = false;
    bool m_debugCookie = false;
};

}
