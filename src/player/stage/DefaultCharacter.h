#pragma once

#include "player/stage/ICharacter.h"

namespace Plumvine::Episode
{

// Only a name for the text printer.
class DefaultCharacter final : public Object, public ICharacter
{
};

}
