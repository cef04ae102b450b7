#pragma once

#include "core/Namespaces.h"
#include "engine/layout/StyleSheet.h"

#include <fmt/format.h>

namespace Plumvine::Screens
{

// The colour is a name of the styles.
inline std::string Coloured(std::string_view richText, std::string_view colour)
{
    return fmt::format("<color=#{}>{}</color>", StyleSheet::Colour(colour).ToHexRgb(), richText);
}

}
