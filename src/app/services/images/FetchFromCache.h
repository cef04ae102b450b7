/*
 * Puts one rule for blank paths, cancellation and failure around a cache of assets by path, so
 * that those who call it need to handle nothing but null.
 */
#pragma once

#include "core/ResourceProvider.h"
#include "engine/base/Log.h"
#include "engine/tasks/Combinators.h"
#include "engine/text/Utf16.h"

#include <memory>
#include <string>

namespace Plumvine::Services
{

template<class T>
using AssetsByPath = ResourceProvider<std::string, std::shared_ptr<T>>;

// Null for a blank path, after a cancellation, and after a failure, which is logged.
template<class T>
Task<std::shared_ptr<T>> FetchFromCache(Ref<AssetsByPath<T>> assets, std::string path, CancellationToken token)
{
    if (IsEmptyOrWhiteSpace(path) || token.IsCancelled())
        co_return nullptr;
    try
    {
        // Two layers can be empty: the outer one after a cancellation, the inner one when the
        // cache has no asset to give.
        auto const asset = co_await SuppressCancellation(WithCancellation(assets->Get(std::move(path)), std::move(token)));
        co_return asset ? asset->value_or(nullptr) : nullptr;
    }
    catch (std::exception const& error)
    {
        Log::Error("{}", error.what());
        co_return nullptr;
    }
}

}
