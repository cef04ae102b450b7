#include "models/characters/CharacterPartModel.h"

namespace Plumvine
{

CharacterPartModel::CharacterPartModel(
    std::shared_ptr<SpinePartsTableRowData const> row, DyeingPaletteModel palette, std::optional<DyeingColorModel> color)
    : m_row(std::move(row))
    , m_palette(std::move(palette))
    , m_color(color.value_or(m_palette.DefaultColor()))
{
}

CharacterPartModel CharacterPartModel::With(std::optional<int> dyeingColorIndex) const
{
    return {m_row, m_palette, dyeingColorIndex ? m_palette.ColorAt(*dyeingColorIndex) : m_color};
}

CharacterPartPacket CharacterPartModel::ToPacket() const
{
    return {Index(), -1, m_color.Source.Main.ToHexRgba(), m_color.Source.Shadow.ToHexRgba()};
}

}
