#pragma once

#include "foundation/enums/UIEnums.h"

#include <memory>
#include <string_view>

namespace Trellis
{
class Sprite;
class SpriteAtlas;
}

namespace Plumvine
{

// Empty for NONE and for a value that is no icon.
std::string_view SpriteName(Icon32Type);

// In a namespace of its own, or it would hide the type Sprite.
namespace IconTypeExtensions
{
std::shared_ptr<Trellis::Sprite> Sprite(Icon32Type, SpriteAtlas const*);
}

}
