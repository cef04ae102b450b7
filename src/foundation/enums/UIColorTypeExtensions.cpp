#include "foundation/enums/UIColorTypeExtensions.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

namespace Plumvine
{

Color GetColor(UIColorType type, float alpha)
{
    if (!(alpha >= 0))
        throw std::invalid_argument("the alpha of a colour can't be negative");

    auto const name = EnumName(IsDefined(type) ? type : UIColorType::COLOR_FDFDFD);
    auto const digits = name.substr(name.find('_') + 1);
    uint32_t rgb = 0;
    std::from_chars(digits.data(), digits.data() + digits.size(), rgb, 16);
    return Color::FromRgb(rgb).WithAlpha(static_cast<uint8_t>(std::min(alpha * 255, 255.f)) / 255.f);
}

}
