#include "foundation/tables/BackgroundTable.h"

#include <utility>

namespace Plumvine
{

namespace
{

Color ParseOrWhite(std::string_view text)
{
    return Color::Parse(text).value_or(Color::White());
}

std::pair<int, int> GroupAndVariant(int id)
{
    return {id > 100 ? id / 100 * 100 + id % 10 : id, id % 100 / 10};
}

}

std::optional<Color> BackgroundTableRowData::Color() const
{
    return type == BGType::COLOR ? std::optional(ParseOrWhite(color)) : std::nullopt;
}

Color BackgroundTableRowData::ColorToActive() const
{
    return ParseOrWhite(colorToActive);
}

Color BackgroundTableRowData::ColorToDeactive() const
{
    return ParseOrWhite(colorToDeactive);
}

Color BackgroundTable::GetColor(int id) const
{
    auto const row = Get(id);
    return row ? ParseOrWhite(row->color) : Color::White();
}

std::string BackgroundTable::GetLocalKey(int id, bool insteadDefault) const
{
    auto const row = insteadDefault && !HasIndex(id) ? FirstOrDefault() : Get(id);
    return row ? row->localKey : std::string();
}

int BackgroundIndexComparer::Compare(int x, int y)
{
    auto const order = GroupAndVariant(x) <=> GroupAndVariant(y);
    return std::is_gt(order) - std::is_lt(order);
}

}
