#pragma once

#include "core/Namespaces.h"
#include "engine/base/Enum.h"

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace Corvelle
{

class TableError : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

// From the text of a cell that is not empty to a field of a row. A text that doesn't convert throws TableError.
namespace TableCell
{

void Read(std::string_view cell, std::string& field);
void Read(std::string_view cell, int& field);
void Read(std::string_view cell, int64_t& field);
void Read(std::string_view cell, float& field);
void Read(std::string_view cell, bool& field);

int EnumValueOf(std::string_view cell, EnumInfo const&);
std::vector<std::string> PiecesOf(std::string_view listCell);

// An enumeration whose default would mislead has a member Unknown for what is newer than the app.
template<DescribedEnum E>
void Read(std::string_view cell, E& field)
{
    if constexpr (requires { E::Unknown; })
        field = E::Unknown;
    field = static_cast<E>(EnumValueOf(cell, EnumInfo::Of<E>()));
}

template<class T>
void Read(std::string_view cell, std::vector<T>& field)
{
    std::vector<T> items;
    for (auto const& piece : PiecesOf(cell))
        Read(piece, items.emplace_back());
    field.insert(field.end(), items.begin(), items.end());
}

}

}
