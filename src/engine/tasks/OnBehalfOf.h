#pragma once

#include "engine/objects/Object.h"

#include <optional>

namespace Trellis
{

// Says for whom the code inside its scope works. A task that waits there goes on for the same object, whatever wakes it.
class OnBehalfOf
{
public:
    using Whom = std::optional<Ref<Object>>; // The reference is empty once the object is gone.

    explicit OnBehalfOf(Whom);
    OnBehalfOf(OnBehalfOf const&) = delete;
    OnBehalfOf& operator=(OnBehalfOf const&) = delete;
    ~OnBehalfOf();

    // Nothing where nobody has said.
    static Whom const& Current();

private:
    Whom m_former;
};

}
