#pragma once

#include "engine/layout/MemberTypes.h"

#include <functional>
#include <optional>
#include <string>

namespace Trellis
{

// A component with all its described members, or one such member, reached by name at run time. A name matches with or without "m_", in
// any case, and with either spelling of "colour".
class MemberAccess
{
public:
    using Counterpart = std::function<Object*(Object*)>;

    explicit MemberAccess(Component& component)
        : m_address(&component)
    {
    }

    bool IsValue() const { return m_type && m_type->Parse; }
    bool IsReference() const { return m_type && m_type->Assign; }
    bool IsVector() const { return m_type && m_type->Element; }
    bool IsRecord() const { return !IsValue() && !IsReference() && !IsVector(); }
    void const* Address() const { return m_address; }

    std::optional<MemberAccess> Member(std::string_view name) const;

    // Sets the value at a path such as "scaler.mode". False when there is none; a bad text throws.
    bool TrySet(std::string_view path, std::string_view text) const;

    // Makes the vector longer where needed.
    MemberAccess Element(size_t index) const;
    size_t Count() const { return IsVector() ? m_type->Count(m_address) : 0; }

    bool IsBound() const { return m_type->Target(m_address); }
    bool Bind(Object& object) const { return m_type->Assign(m_address, &object); }

    // The path of the first reference within that must be bound and is not.
    std::optional<std::string> FindUnbound() const;

    // The target is of the same type. References lead to the counterparts of their objects.
    void CopyTo(MemberAccess const& target, Counterpart const&) const;

private:
    MemberAccess(void* address, Detail::MemberType const* type)
        : m_address(address)
        , m_type(type)
    {
    }

    template<class Visit>
    void ForEachMember(Visit) const;

    void* m_address;
    Detail::MemberType const* m_type = nullptr; // Null for a component.
};

}
