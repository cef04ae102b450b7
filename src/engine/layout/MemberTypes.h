/*
 * Builds a constant table of function pointers for each member type, through which code that holds
 * only a void pointer can parse, copy, bind or walk it. TypeOf picks the table: a Ref or
 * OptionalRef by specialisation, other types by the tests in MakeType. Tables lead to one another
 * through Member::Type and Element, which is how nested types are reached. The functions cast the
 * address unchecked, so a table may only be used on the type it was made for.
 */
#pragma once

#include "engine/base/Describe.h"
#include "engine/layout/Attributes.h"
#include "engine/objects/SceneObject.h"

#include <array>
#include <span>

// What layouts and clones know of described members, with the types erased.
namespace Trellis::Detail
{

struct MemberType;

struct Member
{
    char const* Name;
    void* (*Locate)(void* owner);
    MemberType const* Type;
};

// One of four kinds; the functions of the other kinds are null.
struct MemberType
{
    // A value.
    bool (*Parse)(std::string_view, void* value) = nullptr;
    void (*Copy)(void const* from, void* to) = nullptr;

    // A reference. Assign refuses an object of another type.
    Object* (*Target)(void const* reference) = nullptr;
    bool (*Assign)(void* reference, Object*) = nullptr;
    bool IsOptional = false;

    // A record.
    std::span<Member const> Members;

    // A vector of references or records. At makes it longer where needed.
    MemberType const* Element = nullptr;
    size_t (*Count)(void const* vector) = nullptr;
    void* (*At)(void* vector, size_t index) = nullptr;
};

template<class T>
struct TypeOf;

// One function is made for each member pointer, since a plain function pointer such as Locate can
// carry no state.
template<class Owner, auto Pointer>
void* LocateMember(void* owner)
{
    return &(static_cast<Owner*>(owner)->*Pointer);
}

template<class Owner, template<class...> class List, class... D>
constexpr std::array<Member, sizeof...(D)> ListMembers(List<D...>)
{
    return {Member{
        D::name, LocateMember<Owner, D::pointer>, &TypeOf<std::remove_reference_t<decltype(std::declval<Owner&>().*D::pointer)>>::type}...};
}

// MakeType hands out a span over this array, so it must be a lasting variable and not a temporary.
// Private and inherited members are listed too.
template<class T>
inline constexpr auto membersOf
    = ListMembers<T>(boost::describe::describe_members<T, boost::describe::mod_any_access | boost::describe::mod_inherited>());

template<class T>
constexpr MemberType ReferenceType(bool isOptional)
{
    return {.Target = [](void const* reference) { return dynamic_cast<Object*>(static_cast<Ref<T> const*>(reference)->Get()); },
        .Assign =
            [](void* reference, Object* object)
        {
            auto* const target = dynamic_cast<T*>(object);
            // Null or an object of another type leaves the reference as it was.
            if (target)
                *static_cast<Ref<T>*>(reference) = Ref<T>(target, *object);
            return target != nullptr;
        },
        .IsOptional = isOptional};
}

template<class T>
constexpr MemberType MakeType()
{
    // The order of the tests matters: a type with a ParseAttribute is a value even when it is also
    // a described struct or can be resized.
    if constexpr (requires(std::string_view text, T& value) { ParseAttribute(text, value); })
    {
        return {.Parse = [](std::string_view text, void* value) { return ParseAttribute(text, *static_cast<T*>(value)); },
            .Copy = [](void const* from, void* to) { *static_cast<T*>(to) = *static_cast<T const*>(from); }};
    }
    else if constexpr (Described<T>)
    {
        return {.Members = membersOf<T>};
    }
    else
    {
        static_assert(
            requires(T vector) { vector.resize(0); },
            "A described member is a Ref, a described struct, a vector, or has a ParseAttribute.");
        return {.Element = &TypeOf<typename T::value_type>::type,
            .Count = [](void const* vector) { return static_cast<T const*>(vector)->size(); },
            .At = [](void* vector, size_t index) -> void*
            {
                auto& elements = *static_cast<T*>(vector);
                // With two elements, index 4 resizes to max(2, 5) = 5, while index 1 gives max(2,
                // 2) = 2 and changes nothing. Growth can move the elements, so addresses given out
                // earlier go stale.
                elements.resize(std::max(elements.size(), index + 1));
                return &elements[index];
            }};
    }
}

template<class T>
struct TypeOf
{
    static constexpr MemberType type = MakeType<T>();
};

template<class T>
struct TypeOf<Ref<T>>
{
    static constexpr MemberType type = ReferenceType<T>(false);
};

// The shared functions read the address as that of a plain Ref, so an OptionalRef must have its
// Ref at its very start.
template<class T>
struct TypeOf<OptionalRef<T>>
{
    static constexpr MemberType type = ReferenceType<T>(true);
};

}
