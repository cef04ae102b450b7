#include "engine/http/HttpRequest.h"

#include "engine/base/Ascii.h"
#include "engine/crypto/Crypto.h"
#include "engine/http/Url.h"

#include <fmt/format.h>

namespace Trellis
{

namespace
{

std::string Quoted(std::string_view name)
{
    return '"' + ReplaceAll(ReplaceAll(ReplaceAll(name, "\"", "%22"), "\r", "%0D"), "\n", "%0A") + '"';
}

}

void HttpRequest::SetBody(std::string contentType, Bytes body)
{
    Headers.Set("Content-Type", std::move(contentType));
    Body = std::move(body);
}

void HttpRequest::SetForm(FormFields const& fields)
{
    std::string text;
    for (auto const& [name, value] : fields)
        text += fmt::format("{}{}={}", text.empty() ? "" : "&", Url::Escape(name), Url::Escape(value));
    SetBody("application/x-www-form-urlencoded", ToBytes(text));
}

void HttpRequest::SetMultipart(FormFields const& fields, std::vector<FormFile> const& files)
{
    auto const boundary = Crypto::ToHex(Crypto::RandomBytes(16));

    // A file may be megabytes long, so the body does not grow around it.
    constexpr size_t roomForTheRest = 4096;
    Bytes body;
    auto const append = [&](std::string_view text) { body.insert(body.end(), AsBytes(text).begin(), AsBytes(text).end()); };
    auto const addPart = [&](std::string_view name, std::string_view details, std::string_view content)
    {
        body.reserve(body.size() + content.size() + roomForTheRest);
        append(fmt::format("--{}\r\nContent-Disposition: form-data; name={}{}\r\n\r\n", boundary, Quoted(name), details));
        append(content);
        append("\r\n");
    };

    for (auto const& [name, value] : fields)
        addPart(name, "", value);
    for (auto const& file : files)
        addPart(file.FieldName, fmt::format("; filename={}\r\nContent-Type: {}", Quoted(file.FileName), file.ContentType),
            AsText(file.Content));
    append(fmt::format("--{}--\r\n", boundary));
    SetBody("multipart/form-data; boundary=" + boundary, std::move(body));
}

}
