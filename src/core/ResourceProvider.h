#pragma once

#include "core/LRUCache.h"
#include "engine/tasks/TaskSource.h"

#include <limits>

namespace Corvelle
{

struct CachePolicy
{
    int Size = 0;

    // Keeps every value.
    static CachePolicy const NONE;

    bool operator==(CachePolicy const&) const = default;
};

inline constexpr CachePolicy CachePolicy::NONE{};

template<class TKey, class TValue>
class IResourceProvider : public Object
{
public:
    virtual Task<Optional<TValue>> Get(TKey key) = 0;
    virtual void Invalidate(TKey const& key) = 0;
    virtual void InvalidateAll() = 0;
};

template<class TKey, class TValue>
class EmptyResourceProvider final : public IResourceProvider<TKey, TValue>
{
public:
    static Ref<IResourceProvider<TKey, TValue>> INSTANCE()
    {
        static EmptyResourceProvider instance;
        return &instance;
    }

    Task<Optional<TValue>> Get(TKey) override { return Task<Optional<TValue>>::Completed(); }
    void Invalidate(TKey const&) override {}
    void InvalidateAll() override {}
};

// Loads each key once however many ask for it, and hands every loaded value to the unload function exactly once. Get gives nothing when
// the load gave an empty reference or was cancelled by an invalidation. Retiring the provider disposes it.
template<class TKey, class TValue>
class ResourceProvider final : public IResourceProvider<TKey, TValue>
{
public:
    using Load = std::function<Task<TValue>(TKey, CancellationToken)>;

    // It may run when the provider's owner is already gone, so it captures a Ref of the service it needs rather than that owner.
    using Unload = std::function<void(TKey const&, TValue const&)>;

    ResourceProvider(Load load, Unload unload, CachePolicy policy = CachePolicy::NONE)
        : m_load(std::move(load))
        , m_cache(policy == CachePolicy::NONE ? std::numeric_limits<int>::max() : policy.Size)
    {
        m_cache.OnItemRemoved = std::move(unload);
    }

    Task<Optional<TValue>> Get(TKey key) override
    {
        using Answer = Task<Optional<TValue>>;
        if (m_isDisposed)
            return Answer::Completed();
        if (auto cached = m_cache.Get(key); cached && !IsEmpty(*cached))
            return Answer::Completed(std::move(cached));
        if (auto const pending = m_pendingRequests.find(key); pending != m_pendingRequests.end())
            return pending->second->Outcome.Get();
        return LoadAsync(std::move(key));
    }

    void Invalidate(TKey const& key) override
    {
        if (m_cache.Remove(key, true))
            return;
        if (auto const pending = m_pendingRequests.extract(key))
            pending.mapped()->Cancel();
    }

    void InvalidateAll() override
    {
        auto const keep = this->shared_from_this();
        m_cache.Clear(true);
        for (auto const& [key, request] : std::exchange(m_pendingRequests, {}))
            request->Cancel();
    }

    void Dispose()
    {
        if (!std::exchange(m_isDisposed, true))
            InvalidateAll();
    }

private:
    struct PendingRequest
    {
        TaskSource<Optional<TValue>> Outcome;
        CancellationTokenSource Source;

        void Cancel() const
        {
            if (Outcome.TrySetResult(std::nullopt))
                Source.Cancel();
        }
    };

    static bool IsEmpty(TValue const& value)
    {
        if constexpr (std::is_constructible_v<bool, TValue> && !std::is_arithmetic_v<TValue> && !std::is_enum_v<TValue>)
            return !value;
        else
            return false;
    }

    void OnRetired() override { Dispose(); }

    Task<Optional<TValue>> LoadAsync(TKey key)
    {
        m_cache.Remove(key, true); // What is still there has been destroyed.
        auto const request = std::make_shared<PendingRequest>();
        m_pendingRequests.emplace(key, request);

        Optional<TValue> value;
        try
        {
            value = co_await m_load(key, request->Source.Token());
        }
        catch (OperationCanceled const&)
        {
            value.reset();
        }
        catch (...)
        {
            Forget(key, request);
            request->Outcome.TrySetError(std::current_exception());
            throw;
        }

        Forget(key, request);
        if (value && IsEmpty(*value))
            value.reset();
        if (value && request->Outcome.IsDone())
        {
            if (m_cache.OnItemRemoved)
                m_cache.OnItemRemoved(key, *value);
            co_return std::nullopt;
        }

        // The value is cached before the waiters resume, since they may ask for it again or invalidate it.
        if (value)
            m_cache.Put(key, *value);
        request->Outcome.TrySetResult(value);
        co_return value;
    }

    void Forget(TKey const& key, std::shared_ptr<PendingRequest> const& request)
    {
        if (auto const pending = m_pendingRequests.find(key); pending != m_pendingRequests.end() && pending->second == request)
            m_pendingRequests.erase(pending);
    }

    Load m_load;
    std::unordered_map<TKey, std::shared_ptr<PendingRequest>> m_pendingRequests;
    LRUCache<TKey, TValue> m_cache;
    bool m_isDisposed = false;
};

}
