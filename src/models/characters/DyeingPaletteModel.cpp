#include "models/characters/DyeingPaletteModel.h"

#include <algorithm>
#include <string>

namespace Plumvine
{

namespace
{

Color ParseDigits(std::string_view digits)
{
    return Color::Parse("#" + std::string(digits)).value_or(Color::White());
}

bool AreAlike(Color a, Color b)
{
    auto const squares = (a - b) * (a - b);
    return squares.R + squares.G + squares.B + squares.A < 1e-10f;
}

}

DyeingColorSource DyeingColorSource::Create(std::string_view mainHex, std::string_view shadowHex)
{
    return {ParseDigits(mainHex), ParseDigits(shadowHex)};
}

bool DyeingColorSource::operator==(DyeingColorSource const& other) const
{
    return AreAlike(Main, other.Main) && AreAlike(Shadow, other.Shadow);
}

std::optional<DyeingColorModel> DyeingPaletteModel::ColorAt(int index) const
{
    return index >= 0 && index < Colors.Count() ? std::optional(Colors[index]) : std::nullopt;
}

DyeingPaletteModel::Match DyeingPaletteModel::GetDyeingColor(DyeingColorSource const& source) const
{
    if (auto const found = std::ranges::find(Colors, source, &DyeingColorModel::Source); found != Colors.end())
        return {*found, Colors};
    DyeingColorModel const color{Colors.Count(), source};
    return {color, Colors.With([&](auto& colors) { colors.push_back(color); })};
}

}
