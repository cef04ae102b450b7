#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/episodes/IllustrationModel.h"

#include <cstdint>

namespace Plumvine::Workshop
{

// What the illustration picker asks of the editor. An Object that implements it converts to a Ref by Ref(this, *this).
class IUsedIllustrationHandler
{
public:
    virtual ~IUsedIllustrationHandler() = default;

    // The episode's uploads.
    virtual List<IllustrationModel> Illustrations() const = 0;

    // An upload that a line shows is neither replaced nor deleted. Another device may have saved that line, so the server is asked.
    virtual Task<Result<bool>> IsUsedIllustration(int64_t illustId) const = 0;
};

}
