#pragma once

#include "core/List.h"
#include "engine/base/Color.h"
#include "foundation/enums/CharacterEnums.h"

#include <optional>
#include <string>

namespace Plumvine
{

struct DyeingColorSource
{
    Color Main = Color::White();
    Color Shadow = Color::White();

    static DyeingColorSource EMPTY() { return {}; }

    // From hexadecimal digits without "#". A text that is no colour gives white.
    static DyeingColorSource Create(std::string_view mainHex, std::string_view shadowHex);

    // Nearly equal colours count as equal, so this is no key for a map.
    bool operator==(DyeingColorSource const&) const;
};

struct DyeingColorModel
{
    int Index = -1; // The place in the palette; the palette's size for a colour outside it.
    DyeingColorSource Source;

    static DyeingColorModel EMPTY() { return {}; }
    bool operator==(DyeingColorModel const&) const = default;
};

struct DyeingPaletteModel
{
    struct Match
    {
        DyeingColorModel Color;
        List<DyeingColorModel> Colors; // The palette's colours, with this one added when it is not among them.
    };

    PartsType Type = PartsType::None;
    List<DyeingColorModel> Colors;
    int DefaultColorIndex = -1;

    static DyeingPaletteModel EMPTY() { return {}; }

    std::optional<DyeingColorModel> ColorAt(int index) const;
    DyeingColorModel DefaultColor() const { return ColorAt(DefaultColorIndex).value_or(DyeingColorModel::EMPTY()); }
    bool IsSkinPartsType() const { return Type == PartsType::Head || Type == PartsType::Body; }
    Match GetDyeingColor(DyeingColorSource const&) const;

    bool operator==(DyeingPaletteModel const&) const = default;
};

}
