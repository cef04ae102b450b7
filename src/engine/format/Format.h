#pragma once

#include "engine/base/Enum.h"
#include "engine/format/DateTime.h"

#include <concepts>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <variant>

// The format language of the localised texts: "{0:N0}", "{1,5}", "{0:yyyy.MM.dd HH:mm}", "{0:hh\:mm\:ss}"; "{{" and "}}" are braces.
namespace Trellis
{

enum class Culture
{
    Invariant,
    Korean,
    UnitedStates,
};

class FormatError : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

// One argument. A missing one formats as nothing, and a pattern does nothing to a text.
class FormatArgument
{
public:
    using Value = std::variant<std::monostate, int64_t, float, double, std::string, DateTimeOffset, TimeSpan>;

    FormatArgument() = default;

    template<class T>
        requires std::is_arithmetic_v<T> || DescribedEnum<T> || std::convertible_to<T const&, std::string_view>
        || std::same_as<T, DateTimeOffset> || std::same_as<T, TimeSpan>
    FormatArgument(T const& value)
    {
        if constexpr (std::same_as<T, bool>)
            m_value = std::string(value ? "True" : "False");
        else if constexpr (std::integral<T>)
            m_value = static_cast<int64_t>(value);
        else if constexpr (DescribedEnum<T>)
            m_value = Trellis::ToString(value);
        else if constexpr (std::convertible_to<T const&, std::string_view>)
            m_value = std::string(std::string_view(value));
        else
            m_value = value;
    }

    template<class T>
    FormatArgument(std::optional<T> const& value)
        : FormatArgument(value ? FormatArgument(*value) : FormatArgument())
    {
    }

    Value const& Get() const { return m_value; }

    // Numbers take C, D, F, N, P and X with a precision, or a picture of "0", "#", "," and "."; halves round away from zero.
    std::string ToString(std::string_view pattern = {}, Culture = Culture::Invariant) const;

    bool operator==(FormatArgument const&) const = default;

private:
    Value m_value;
};

// Throws FormatError for a stray brace, an index without an argument or a pattern that does not suit its argument.
std::string FormatWith(Culture, std::string_view format, std::span<FormatArgument const>);

template<class... A>
std::string Format(Culture culture, std::string_view format, A const&... arguments)
{
    std::initializer_list<FormatArgument> const list{FormatArgument(arguments)...};
    return FormatWith(culture, format, list);
}

template<class... A>
std::string Format(std::string_view format, A const&... arguments)
{
    return Format(Culture::Invariant, format, arguments...);
}

}
