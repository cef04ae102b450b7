#pragma once

// Each layer sees the names of those it stands on without a prefix.

namespace Trellis
{
}

namespace Corvelle
{
using namespace Trellis;

namespace UI
{
}
}

namespace Plumvine
{
using namespace Corvelle;
using namespace Corvelle::UI;
}
