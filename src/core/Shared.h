#pragma once

#include "core/Namespaces.h"
#include "engine/base/Errors.h"

#include <memory>

namespace Corvelle
{

// An immutable record that its copies share, or none. Two are equal when both are none or their records are equal.
template<class T>
class Shared
{
public:
    Shared() = default;
    Shared(std::nullptr_t) {}

    Shared(T record)
        : m_record(std::make_shared<T const>(std::move(record)))
    {
    }

    explicit operator bool() const { return m_record != nullptr; }
    T const* Get() const { return m_record.get(); }
    T const& operator*() const { return *operator->(); }

    T const* operator->() const
    {
        if (!m_record)
            throw InvalidOperation("there is no record");
        return m_record.get();
    }

    // A new record: what the function makes of a copy of this one.
    template<class Change>
    [[nodiscard]] Shared With(Change&& change) const
    {
        auto record = **this;
        change(record);
        return record;
    }

    bool operator==(Shared const& other) const
    {
        return m_record == other.m_record || (m_record && other.m_record && *m_record == *other.m_record);
    }

private:
    std::shared_ptr<T const> m_record;
};

}
