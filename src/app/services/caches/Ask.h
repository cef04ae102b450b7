#pragma once

namespace Plumvine::Services
{

// When a kept answer is not enough. Each asks the server in more cases than the one before.
enum class Ask
{
    IfOutdated,
    IfMissing, // Also for rows that a page lacks.
    Afresh,
};

}
