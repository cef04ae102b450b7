#pragma once

#include "engine/base/Errors.h"
#include "engine/tasks/Cancellation.h"

#include <concepts>
#include <cstdint>
#include <memory>
#include <utility>

namespace Trellis
{

class Object;

namespace Detail
{

// What the references to an object share with it. It outlives the object, and exists while the object is still being constructed.
struct Life
{
    Object* Target = nullptr; // Null once the object is retired.
    uint32_t Holders = 0;
};

class LifeHandle
{
public:
    LifeHandle() = default;

    explicit LifeHandle(Life* life)
        : m_life(life)
    {
        if (m_life)
            ++m_life->Holders;
    }

    LifeHandle(LifeHandle const& other)
        : LifeHandle(other.m_life)
    {
    }

    LifeHandle(LifeHandle&& other) noexcept
        : m_life(std::exchange(other.m_life, nullptr))
    {
    }

    LifeHandle& operator=(LifeHandle other) noexcept
    {
        std::swap(m_life, other.m_life);
        return *this;
    }

    ~LifeHandle()
    {
        if (m_life && --m_life->Holders == 0)
            delete m_life;
    }

    Object* Target() const { return m_life ? m_life->Target : nullptr; }
    void End() { m_life->Target = nullptr; }

private:
    Life* m_life = nullptr;
};

}

// The base of everything with coroutines, callbacks or references to it. Retired is not freed: after Retire every Ref reads as empty and
// the object's callbacks are dropped, while its memory stays for as long as one of its coroutines runs. Main thread only.
class Object : public std::enable_shared_from_this<Object>
{
public:
    Object();
    Object(Object const&) = delete;
    Object& operator=(Object const&) = delete;
    virtual ~Object();

    bool IsDestroyed() const { return !m_life.Target(); }
    int64_t InstanceId() const { return m_instanceId; }
    CancellationToken DestroyToken() const;

    // Marks the object, cancels its token, then calls OnRetired. A second call does nothing.
    void Retire();

protected:
    virtual void OnRetired() {}

    // The first two steps of Retire, for a tree that takes each step on all of its objects before the next.
    void MarkRetired() { m_life.End(); }
    void CancelDestroyToken();

private:
    template<class>
    friend class Ref;

    Detail::LifeHandle m_life;
    mutable std::unique_ptr<CancellationTokenSource> m_destroySource;
    int64_t m_instanceId;
};

// A reference that owns nothing and reads as empty once its object is retired. T may be incomplete where the Ref is only held or passed.
template<class T>
class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}

    template<class U>
        requires std::convertible_to<U*, T*>
    Ref(U* object)
        : m_pointer(object)
        , m_life(object ? static_cast<Object const*>(object)->m_life : Detail::LifeHandle())
    {
    }

    template<class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Ref(Ref<U> const& other)
        : m_pointer(other.Get())
        , m_life(other.m_life)
    {
    }

    // For an interface that does not derive from Object: the reference lives as long as the object that implements it.
    Ref(T* pointer, Object const& owner)
        : m_pointer(pointer)
        , m_life(owner.m_life)
    {
    }

    explicit operator bool() const { return Get(); }
    T* Get() const { return m_life.Target() ? m_pointer : nullptr; }
    T& operator*() const { return *operator->(); }

    T* operator->() const
    {
        auto* const pointer = Get();
        if (!pointer)
            throw ObjectDestroyed();
        return pointer;
    }

    // Empty when the object is not a U.
    template<class U>
    Ref<U> As() const
    {
        auto* const pointer = dynamic_cast<U*>(Get());
        return pointer ? Ref<U>(pointer, *m_life.Target()) : nullptr;
    }

    bool operator==(Ref const& other) const { return Get() == other.Get(); }

private:
    template<class>
    friend class Ref;

    T* m_pointer = nullptr;
    Detail::LifeHandle m_life;
};

// The one owner of an object. Dropping it retires the object. T may be incomplete where the owner is only held.
template<class T>
class Owned
{
public:
    Owned() = default;
    Owned(std::nullptr_t) {}

    template<class U>
        requires std::convertible_to<U*, T*>
    explicit Owned(std::shared_ptr<U> object)
        : m_pointer(object.get())
        , m_object(std::move(object))
    {
    }

    Owned(Owned&& other) noexcept
        : m_pointer(std::exchange(other.m_pointer, nullptr))
        , m_object(std::move(other.m_object))
    {
    }

    template<class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Owned(Owned<U>&& other) noexcept
        : m_pointer(std::exchange(other.m_pointer, nullptr))
        , m_object(std::move(other.m_object))
    {
    }

    // The former object is retired when the new one is already in place.
    Owned& operator=(Owned other) noexcept
    {
        std::swap(m_pointer, other.m_pointer);
        std::swap(m_object, other.m_object);
        return *this;
    }

    ~Owned()
    {
        if (m_object)
            m_object->Retire();
    }

    explicit operator bool() const { return m_pointer; }
    T* Get() const { return m_pointer; }
    T& operator*() const { return *operator->(); }

    T* operator->() const
    {
        if (!m_pointer)
            throw ObjectDestroyed();
        return m_pointer;
    }

    template<class U>
        requires std::convertible_to<T*, U*>
    operator Ref<U>() const&
    {
        return m_object ? Ref<U>(m_pointer, *m_object) : nullptr;
    }

    void Reset() { *this = nullptr; }

private:
    template<class>
    friend class Owned;

    T* m_pointer = nullptr;
    std::shared_ptr<Object> m_object;
};

template<std::derived_from<Object> T, class... A>
Owned<T> Make(A&&... arguments)
{
    return Owned<T>(std::make_shared<T>(std::forward<A>(arguments)...));
}

}
