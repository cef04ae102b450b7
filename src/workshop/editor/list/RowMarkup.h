#pragma once

#include "core/Namespaces.h"
#include "engine/layout/StyleSheet.h"
#include "engine/text/Utf16.h"

#include <fmt/format.h>

// Rich text for the editor's labels.
namespace Plumvine::Workshop
{

// The colour is a name of the styles.
inline std::string Coloured(std::string_view richText, std::string_view colour)
{
    return fmt::format("<color=#{}>{}</color>", StyleSheet::Colour(colour).ToHexRgb(), richText);
}

// "9/78", with the limit in the label's own colour.
inline std::string LengthCounter(std::string_view text, int limit)
{
    return fmt::format("{}/{}", Coloured(std::to_string(Utf16Length(text)), "muted"), limit);
}

}
