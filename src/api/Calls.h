#pragma once

#include "api/WebServiceHelper.h"
#include "engine/drawing/Texture.h"
#include "engine/json/Serialize.h"
#include "engine/tasks/Frame.h"

#include <memory>
#include <optional>
#include <string>

namespace Plumvine::Network
{

// What repositories are written with. Include it in source files alone: it instantiates the JSON code of the packets.

template<class TBody = Json>
ApiRequest Get(std::string path, TBody const& body = {}, ApiOptions options = {})
{
    return {HttpMethod::Get, std::move(path), ToJson(body), std::move(options)};
}

template<class TBody = Json>
ApiRequest Post(std::string path, TBody const& body = {}, ApiOptions options = {})
{
    return {HttpMethod::Post, std::move(path), ToJson(body), std::move(options)};
}

template<class TBody = Json>
ApiRequest Patch(std::string path, TBody const& body = {}, ApiOptions options = {})
{
    return {HttpMethod::Patch, std::move(path), ToJson(body), std::move(options)};
}

template<class TBody = Json>
ApiRequest Delete(std::string path, TBody const& body = {}, ApiOptions options = {})
{
    return {HttpMethod::Delete, std::move(path), ToJson(body), std::move(options)};
}

template<class... Codes>
ApiOptions Handling(Codes... codes)
{
    return {{codes...}};
}

// Attaches the texture as a PNG file, when there is one.
ApiRequest WithPicture(ApiRequest, std::string fieldName, std::shared_ptr<Texture> const&);

// As much of a failure as the caller wants to know.
template<class TError>
TError Reduce(ApiError const& error)
{
    if constexpr (std::same_as<TError, ApiError>)
        return error;
    else if constexpr (std::same_as<TError, ErrorCode>)
        return error.Code;
    else
        return Unit();
}

// A call whose reply is read as TPacket and mapped to a model. A map that throws JsonError makes the reply count as unreadable.
template<class TPacket, class TError = Unit, class Map = std::identity, class T = std::decay_t<std::invoke_result_t<Map, TPacket>>>
Task<Result<T, TError>> Fetch(ApiRequest call, Map map = {})
{
    // The transport may outlive this frame at shutdown, so the reader shares the place of its result.
    auto const value = std::make_shared<std::optional<T>>();
    auto const read = [value, map](Json const& reply)
    {
        if (reply.is_null())
            throw JsonError("the reply has no body");
        value->emplace(map(FromJson<TPacket>(reply)));
    };
    auto const sent = co_await WebServiceHelper::Request(std::move(call), read);
    if (!sent.IsOk())
        co_return Error(Reduce<TError>(sent.Error()));
    co_return Ok(std::move(**value));
}

// A call whose reply tells nothing.
template<class TError = Unit>
Task<Result<Unit, TError>> Send(ApiRequest call)
{
    auto const sent = co_await WebServiceHelper::Request(std::move(call));
    if (!sent.IsOk())
        co_return Error(Reduce<TError>(sent.Error()));
    co_return Ok();
}

Task<ErrorCode> SendForCode(ApiRequest);

// A failure that needs no request. Like every answer it comes in a later frame.
template<class T, class TError = Unit>
Task<Result<T, TError>> Refuse(TError error = {})
{
    co_await Frame::Next();
    co_return Error(std::move(error));
}

}
