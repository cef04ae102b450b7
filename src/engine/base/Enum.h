#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

// Declares an enumeration whose names are known at run time: TRELLIS_ENUM(Gender, int, None = -1, Female, Male);
// A value is a whole number or the name of an earlier member. The list is kept as text and read at first use, so that an enumeration of
// several hundred members costs nothing to compile.
#define TRELLIS_ENUM(Type, Underlying, ...) TRELLIS_DETAIL_ENUM(constexpr, Type, Underlying, #__VA_ARGS__, __VA_ARGS__)

// The same inside a class.
#define TRELLIS_NESTED_ENUM(Type, Underlying, ...) TRELLIS_DETAIL_ENUM(friend constexpr, Type, Underlying, #__VA_ARGS__, __VA_ARGS__)

#define TRELLIS_DETAIL_ENUM(Prefix, Type, Underlying, Text, ...)                                                                           \
    enum class Type : Underlying;                                                                                                          \
    [[maybe_unused]] Prefix char const* EnumMemberList(Type)                                                                               \
    {                                                                                                                                      \
        return Text;                                                                                                                       \
    }                                                                                                                                      \
    enum class Type : Underlying                                                                                                           \
    {                                                                                                                                      \
        __VA_ARGS__                                                                                                                        \
    }

namespace Trellis
{

template<class E>
concept DescribedEnum = std::is_enum_v<E> && requires(E value) { EnumMemberList(value); };

class EnumInfo
{
public:
    struct Member
    {
        std::string_view Name;
        int64_t Value = 0;
    };

    template<DescribedEnum E>
    static EnumInfo const& Of()
    {
        static EnumInfo const info(EnumMemberList(E{}));
        return info;
    }

    std::span<Member const> Members() const { return m_members; }
    std::string_view NameOf(int64_t value) const;
    std::optional<int64_t> ValueOf(std::string_view name) const;
    std::optional<int64_t> ValueIgnoringCase(std::string_view name) const;

private:
    explicit EnumInfo(std::string_view memberList);

    std::vector<Member> m_members;
    std::unordered_map<std::string_view, int64_t> m_values;
    std::unordered_map<int64_t, std::string_view> m_names;
};

// The first name of the value; empty for a value that has none.
template<DescribedEnum E>
std::string_view EnumName(E value)
{
    return EnumInfo::Of<E>().NameOf(static_cast<int64_t>(value));
}

template<DescribedEnum E>
bool IsDefined(E value)
{
    return !EnumName(value).empty();
}

// The name, or the number of a value without one.
template<DescribedEnum E>
std::string ToString(E value)
{
    return IsDefined(value) ? std::string(EnumName(value)) : std::to_string(static_cast<int64_t>(value));
}

template<DescribedEnum E>
std::optional<E> ParseEnum(std::string_view name)
{
    auto const value = EnumInfo::Of<E>().ValueOf(name);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

template<DescribedEnum E>
std::optional<E> ParseEnumIgnoringCase(std::string_view name)
{
    auto const value = EnumInfo::Of<E>().ValueIgnoringCase(name);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

// In the order of declaration.
template<DescribedEnum E>
std::vector<E> EnumValues()
{
    std::vector<E> values;
    for (auto const& member : EnumInfo::Of<E>().Members())
        values.push_back(static_cast<E>(member.Value));
    return values;
}

}
