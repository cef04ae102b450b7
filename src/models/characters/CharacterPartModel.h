#pragma once

#include "foundation/records/CharacterPacket.h"
#include "foundation/tables/SpinePartsTable.h"
#include "models/characters/DyeingPaletteModel.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Plumvine
{

// A part that a character wears, in its colour.
class CharacterPartModel
{
public:
    // The row need not be one of the table. Without a colour the part has the palette's default.
    CharacterPartModel(std::shared_ptr<SpinePartsTableRowData const>, DyeingPaletteModel, std::optional<DyeingColorModel> = {});

    int Index() const { return m_row->index; }
    PartsType Type() const { return m_row->partsType; }
    std::string const& ThumbnailPath() const { return m_row->thumbnailPath; }
    std::string const& SkeletonDataPath() const { return m_row->path; }
    std::vector<std::string> const& ClippingNames() const { return m_row->clippingNames; }
    bool IsEnableDyeing() const { return !m_row->isDisableDyeing; }
    DyeingPaletteModel const& DyeingPalette() const { return m_palette; }
    DyeingColorModel const& DyeingColor() const { return m_color; }

    // An index outside the palette gives its default colour.
    [[nodiscard]] CharacterPartModel With(std::optional<int> dyeingColorIndex) const;

    CharacterPartPacket ToPacket() const;

    bool operator==(CharacterPartModel const&) const = default;

private:
    std::shared_ptr<SpinePartsTableRowData const> m_row;
    DyeingPaletteModel m_palette;
    DyeingColorModel m_color;
};

}
