/*
 * Turns the body or query of a request into named fields and files. Parse picks one reader by the
 * body and its Content-Type; forms and multipart texts both end in AddField, which checks them,
 * while JSON replaces the fields as a whole. Refusals leave as JsonError. FindCookie shares the
 * parameter search that the multipart headers use.
 */
#include "server/http/RequestContent.h"

#include "engine/base/Ascii.h"
#include "engine/http/Url.h"
#include "engine/text/Utf16.h"

#include <array>
#include <tuple>

namespace Plumvine::Server
{

namespace
{

// The time to build a JSON object grows with the square of its members, and no request has nearly as many.
constexpr size_t maxMembers = 256;

void RequireFewMembers(size_t count)
{
    if (count > maxMembers)
        throw JsonError("an object has too many members");
}

// From a header such as 'form-data; name="cover"' or "a=1; b=2".
std::optional<std::string> FindParameter(std::string_view header, std::string_view name)
{
    // In 'form-data; name="cover"' the first piece has no "=" and is skipped, the second gives
    // cover. The first match wins, and only the first "=" splits, so "a=b=c" gives b=c.
    for (auto const piece : Split(header, ';'))
    {
        auto const sign = piece.find('=');
        if (sign == std::string_view::npos || Trim(piece.substr(0, sign)) != name)
            continue;
        auto const value = Trim(piece.substr(sign + 1));
        // A lone quote is both front and back, so without the size check it would be stripped as
        // if it were a pair.
        auto const isQuoted = value.size() >= 2 && value.front() == '"' && value.back() == '"';
        return std::string(isQuoted ? value.substr(1, value.size() - 2) : value);
    }
    return std::nullopt;
}

void AddField(RequestContent& content, std::string const& name, std::string_view value)
{
    if (!IsValidUtf8(value))
        throw JsonError("the text is not UTF-8", name);
    // A repeated name overwrites its earlier value and so counts once.
    content.Fields[name] = value;
    RequireFewMembers(content.Fields.size());
}

Json ReadJson(std::string_view text)
{
    // This first pass keeps nothing, and leaves what is no JSON to the second.
    std::array<size_t, 64> members{}; // By depth.
    auto const count = [&](int depth, Json::parse_event_t event, Json const&)
    {
        if (depth + 1 >= std::ssize(members))
            throw JsonError("the body is nested too deeply");
        // An object starts at its parent's depth and its keys come one deeper, hence depth + 1. In
        // {"a":{"b":1},"c":2} the keys a and c bring members[1] to 2, and b brings members[2] to
        // 1; a sibling object starts from zero again.
        if (event == Json::parse_event_t::object_start)
            members[depth + 1] = 0;
        else if (event == Json::parse_event_t::key)
            RequireFewMembers(++members[depth]);
        return false;
    };
    std::ignore = Json::parse(text, count, false);
    return ParseJson(text);
}

void ReadForm(RequestContent& content, std::string_view text)
{
    for (auto const& [name, value] : Url::ParseQuery(text))
        AddField(content, name, value);
}

void ReadPart(RequestContent& content, std::string_view part)
{
    constexpr std::string_view blankLine = "\r\n\r\n";
    auto const headersEnd = part.find(blankLine);
    HttpHeaders headers;
    for (auto const line : Split(part.substr(0, headersEnd), '\n'))
        headers.AddLine(Trim(line));

    auto const disposition = headers.Find("Content-Disposition").value_or("");
    auto const name = FindParameter(disposition, "name");
    // Without a blank line headersEnd is npos, so this check must come before the sum below.
    if (headersEnd == std::string_view::npos || !name)
        throw JsonError("a part of the body has no name");

    auto const value = part.substr(headersEnd + blankLine.size());
    if (FindParameter(disposition, "filename"))
        content.Files[*name] = value;
    else
        AddField(content, *name, value);
}

void ReadMultipart(RequestContent& content, std::string_view body, std::string const& boundary)
{
    auto const opening = "--" + boundary;
    // The line break before a boundary belongs to the delimiter, so it does not end up in the
    // part's value.
    auto const delimiter = "\r\n" + opening;
    if (boundary.empty() || !body.starts_with(opening))
        throw JsonError("the body does not start with its boundary");

    body.remove_prefix(opening.size());
    // After a boundary comes either "--", which ends the body, or a line break and the next part.
    // Whatever follows the closing "--" is ignored.
    while (!body.starts_with("--"))
    {
        auto const end = body.find(delimiter);
        if (end == std::string_view::npos)
            throw JsonError("the body ends inside a part");
        ReadPart(content, body.substr(0, end));
        body.remove_prefix(end + delimiter.size());
    }
}

}

RequestContent RequestContent::Parse(Request const& request)
{
    RequestContent content;
    auto const type = request.Headers.Find("Content-Type").value_or("");
    // With an empty body the query counts, whatever the Content-Type says.
    if (request.Body.empty())
        ReadForm(content, request.Query);
    else if (type.starts_with("multipart/form-data"))
        ReadMultipart(content, request.Body, FindParameter(type, "boundary").value_or(""));
    else if (type.starts_with("application/x-www-form-urlencoded"))
        ReadForm(content, request.Body);
    else
        content.Fields = ReadJson(request.Body);

    // Only JSON can fail here, with an array or a number for example: the forms fill the object
    // that Fields starts as.
    if (!content.Fields.is_object())
        throw JsonError("the body is no object");
    return content;
}

std::optional<std::string> FindCookie(Request const& request, std::string_view name)
{
    return FindParameter(request.Headers.Find("Cookie").value_or(""), name);
}

}
