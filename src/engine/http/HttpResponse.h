#pragma once

#include "engine/base/Bytes.h"
#include "engine/http/HttpHeaders.h"

#include <stdexcept>
#include <string>

namespace Trellis
{

class HttpError : public std::runtime_error
{
public:
    using runtime_error::runtime_error;
};

enum class HttpOutcome
{
    Finished, // With a whole reply, whatever its status.
    Error,
    Aborted,
    ConnectionTimedOut,
    TimedOut,
};

struct HttpResponse
{
    HttpOutcome Outcome = HttpOutcome::Error;
    std::string Error; // Why the request did not finish.

    int Status = 0;
    std::string Reason;
    HttpHeaders Headers;
    Bytes Body;
    bool TellsItsEnd = false; // Where only the end of the connection does so, half a body looks like all of it.
    bool IsFromCache = false;

    // Finished with a status of 200 to 299, or 304.
    bool IsSuccess() const;

    // Throws HttpError.
    void EnsureSuccess() const;
};

}
