#pragma once

#include <charconv>
#include <cmath>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Operations on names, keys and file formats. They look at ASCII characters alone and leave all others as they are.
namespace Trellis
{

std::string_view Trim(std::string_view);
std::string ToLower(std::string_view);
std::string ToUpper(std::string_view);
bool EqualsIgnoringCase(std::string_view, std::string_view);

// Empty pieces are kept: "a,,b" has three, "" has one.
std::vector<std::string_view> Split(std::string_view, char separator);
std::vector<std::string_view> SplitWords(std::string_view);
std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to);

// Nothing unless the whole text is one finite number that fits the type.
template<class T>
std::optional<T> ParseNumber(std::string_view text)
{
    T value{};
    auto const* const end = text.data() + text.size();
    auto const [stop, error] = std::from_chars(text.data(), end, value);
    return error == std::errc() && stop == end && std::isfinite(value) ? std::optional(value) : std::nullopt;
}

}
