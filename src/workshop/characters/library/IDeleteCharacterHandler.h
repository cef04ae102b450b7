#pragma once

#include "core/Namespaces.h"
#include "engine/tasks/Task.h"

#include <cstdint>

namespace Plumvine::Workshop
{

// Is asked by the character list before it deletes a character.
class IDeleteCharacterHandler
{
public:
    virtual ~IDeleteCharacterHandler() = default;

    // A handler that refuses tells the author why.
    virtual Task<bool> CanDeleteCharacterAsync(int64_t characterId, CancellationToken) = 0;
};

}
