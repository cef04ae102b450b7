/*
 * Converts between text and bytes. AsBytes and AsText view the same memory without copying, so the
 * source must outlive the result, while ToBytes makes an owned copy.
 */
#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

namespace Trellis
{

using Bytes = std::vector<uint8_t>;
using ByteSpan = std::span<uint8_t const>;

inline ByteSpan AsBytes(std::string_view text)
{
    return {reinterpret_cast<uint8_t const*>(text.data()), text.size()};
}

inline std::string_view AsText(ByteSpan bytes)
{
    return {reinterpret_cast<char const*>(bytes.data()), bytes.size()};
}

inline Bytes ToBytes(std::string_view text)
{
    return {text.begin(), text.end()};
}

}
