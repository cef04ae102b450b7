#include "foundation/tables/TableCell.h"

#include "engine/base/Ascii.h"

#include <cmath>
#include <fmt/format.h>

namespace Corvelle::TableCell
{

namespace
{

template<class T>
std::optional<T> NumberIn(std::string_view cell)
{
    cell = Trim(cell);
    if (cell.starts_with('+') && !cell.starts_with("+-"))
        cell.remove_prefix(1);
    auto const number = ParseNumber<T>(cell);
    return number && std::isfinite(*number) ? number : std::nullopt;
}

template<class T>
T Require(std::optional<T> value, std::string_view cell, std::string_view expected)
{
    if (!value)
        throw TableError(fmt::format("\"{}\" is not {}", cell, expected));
    return *value;
}

}

void Read(std::string_view cell, std::string& field)
{
    field = ReplaceAll(cell, "\\n", "\n");
}

void Read(std::string_view cell, int& field)
{
    field = Require(NumberIn<int>(cell), cell, "a whole number of 32 bits");
}

void Read(std::string_view cell, int64_t& field)
{
    field = Require(NumberIn<int64_t>(cell), cell, "a whole number");
}

void Read(std::string_view cell, float& field)
{
    field = Require(NumberIn<float>(cell), cell, "a number");
}

void Read(std::string_view cell, bool& field)
{
    if (EqualsIgnoringCase(Trim(cell), "true"))
        field = true;
    else if (EqualsIgnoringCase(Trim(cell), "false"))
        field = false;
    else
        field = Require(NumberIn<int64_t>(cell), cell, "a flag") != 0;
}

int EnumValueOf(std::string_view cell, EnumInfo const& info)
{
    if (auto const value = info.ValueOf(Trim(cell)))
        return static_cast<int>(*value);
    return Require(NumberIn<int>(cell), cell, "a member of the enumeration");
}

std::vector<std::string> PiecesOf(std::string_view listCell)
{
    if (listCell.find('[') == std::string_view::npos || listCell.find(']') == std::string_view::npos)
        return {};

    std::string bare(listCell);
    std::erase_if(bare, [](char c) { return c == '[' || c == ']' || c == ' '; });
    std::vector<std::string> pieces;
    for (auto const piece : Split(bare, ','))
    {
        if (!piece.empty())
            pieces.emplace_back(piece);
    }
    return pieces;
}

}
