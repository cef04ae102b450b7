#pragma once

#include "engine/base/Ascii.h"
#include "engine/base/Color.h"
#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// How the text of a layout attribute becomes a value. A module adds a type of its own by declaring such a function beside the type. It
// returns false for a text that is not of that type, or throws an error whose message says more.
namespace Trellis
{

bool ParseAttribute(std::string_view, std::string&);
bool ParseAttribute(std::string_view, bool&); // "true" or "", "false"
bool ParseAttribute(std::string_view, Vec2&); // "x y", or one number for both
bool ParseAttribute(std::string_view, Vec3&);
bool ParseAttribute(std::string_view, Vec4&); // Four numbers, or one for all
bool ParseAttribute(std::string_view, Rect&); // "x y width height"
bool ParseAttribute(std::string_view, Insets&); // "all", "vertical horizontal", "top horizontal bottom" or "top right bottom left"
bool ParseAttribute(std::string_view, Axis&);
bool ParseAttribute(std::string_view, Color&); // "accent", "#FE3967", "clear", "ground 76%"

template<class T>
    requires std::is_arithmetic_v<T>
bool ParseAttribute(std::string_view text, T& value)
{
    auto const number = ParseNumber<T>(text);
    value = number.value_or(value);
    return number.has_value();
}

template<DescribedEnum E>
bool ParseAttribute(std::string_view text, E& value)
{
    auto const member = ParseEnumIgnoringCase<E>(text);
    value = member.value_or(value);
    return member.has_value();
}

template<class T>
concept AttributeValue = requires(std::string_view text, T& value) { ParseAttribute(text, value); };

template<AttributeValue T>
bool ParseAttribute(std::string_view text, std::optional<T>& value)
{
    if (text != "none")
        return ParseAttribute(text, value.emplace());
    value.reset();
    return true;
}

// Separated by commas.
template<AttributeValue T>
bool ParseAttribute(std::string_view text, std::vector<T>& values)
{
    values.clear();
    if (text.empty())
        return true;
    for (auto const piece : Split(text, ','))
    {
        if (!ParseAttribute(Trim(piece), values.emplace_back()))
            return false;
    }
    return true;
}

}
