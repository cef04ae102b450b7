#pragma once

#include "core/Namespaces.h"
#include "engine/base/Enum.h"

namespace Plumvine
{

TRELLIS_ENUM(EpisodeScriptCommandType, int, NONE, Background, Illustration, Character, Narration);

// What has become of a line since the episode was last saved.
TRELLIS_ENUM(EpisodeScriptState, int, NONE, ADDED, UPDATED, DELETED);

TRELLIS_ENUM(EpisodeTextPrinterType, int, Dialogue, Narration);

TRELLIS_ENUM(BGType, int, NONE, COLOR, IMAGE);

TRELLIS_ENUM(FXType, int, NONE, SHADER);

TRELLIS_ENUM(CharacterPosition, int8_t, LeftMost, Left, Center, Right, RightMost);

TRELLIS_ENUM(CharacterScale, int8_t, ExtraSmall, Small, Normal, Large, ExtraLarge);

// A built-in template or an uploaded picture.
TRELLIS_ENUM(ImageSourceType, int, None, Template, Url);

}
