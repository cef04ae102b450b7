#pragma once

#include "engine/text/Utf16.h"
#include "screens/common/Coloured.h"

#include <fmt/format.h>

// Rich text for the editor's labels.
namespace Plumvine::Workshop
{

using Screens::Coloured;

// "9/78", with the limit in the label's own colour.
inline std::string LengthCounter(std::string_view text, int limit)
{
    return fmt::format("{}/{}", Coloured(std::to_string(Utf16Length(text)), "muted"), limit);
}

}
