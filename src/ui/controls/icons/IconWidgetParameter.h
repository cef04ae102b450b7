/*
 * Bundles the set-up values of an icon widget, where Color may be absent and Scale starts at 1.
 */
#pragma once

#include "foundation/enums/UIEnums.h"

#include <memory>
#include <optional>

namespace Trellis
{
class SpriteAtlas;
}

namespace Corvelle::UI
{

template<class TEnum>
struct IconWidgetParameter
{
    std::shared_ptr<Trellis::SpriteAtlas> SpriteAtlas;
    TEnum IconType{};
    std::optional<Plumvine::UIColorType> Color;
    float Scale = 1;
};

}
