#pragma once

#include "engine/base/Bytes.h"
#include "engine/base/Enum.h"
#include "engine/http/HttpHeaders.h"
#include "engine/objects/Signal.h"

#include <string>
#include <utility>
#include <vector>

namespace Trellis
{

TRELLIS_ENUM(HttpMethod, int, Get, Post, Put, Patch, Delete);

// Names and values, in the order in which they are sent.
using FormFields = std::vector<std::pair<std::string, std::string>>;

struct FormFile
{
    std::string FieldName;
    std::string FileName;
    std::string ContentType;
    Bytes Content;
};

struct HttpRequest
{
    HttpMethod Method = HttpMethod::Get;
    std::string Address;
    HttpHeaders Headers;
    Bytes Body; // Sent with every method.

    // How often a GET is sent again after the connection has failed. No other method ever is.
    int Resends = 3;

    // A GET without a body is then kept on disk, and answered from there as far as the server's headers allow.
    bool UsesCache = false;

    // The time-out then ends only a transfer that stands still for so long.
    bool MayTakeLong = false;

    // A longer reply aborts the request.
    int64_t MaximumReplySize = int64_t{64} << 20;

    // Bytes received and bytes in all, at most once a frame. Silent while the server has not named the size.
    Callback<int64_t, int64_t> OnProgress;

    void SetBody(std::string contentType, Bytes);
    void SetForm(FormFields const&);
    void SetMultipart(FormFields const&, std::vector<FormFile> const&);
};

}
