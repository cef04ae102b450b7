#pragma once

#include "core/Result.h"
#include "engine/base/Bytes.h"
#include "engine/http/HttpRequest.h"
#include "engine/json/Json.h"
#include "foundation/enums/ErrorCode.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Plumvine::Network
{

// The HTTP status, as calls list it among their codes.
constexpr auto unauthorized = static_cast<ErrorCode>(401);

struct ApiOptions
{
    // The caller gets every code; for these the global error dialog stays away.
    std::vector<ErrorCode> ErrorCodes;

    // Further calls are refused until this one has ended.
    bool IgnoreNextRequest = false;
};

struct ApiAttachment
{
    std::string FieldName;
    Bytes Content;
    std::function<Bytes()> MakeContent; // In place of the content; it runs on a worker.
};

struct ApiRequest
{
    HttpMethod Method = HttpMethod::Get;
    std::string Path;
    Json Body; // Null for none.
    ApiOptions Options;
    std::optional<ApiAttachment> Attachment; // Makes the body multipart.
};

struct ApiError
{
    ErrorCode Code = ErrorCode::UNKNOWN_ERROR;
    std::string Message;

    bool operator==(ApiError const&) const = default;
};

constexpr bool IsRefusal(ApiError const& error)
{
    return IsRefusal(error.Code);
}

template<class T = Unit>
using ApiResult = Result<T, ApiError>;

}
