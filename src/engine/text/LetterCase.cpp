/*
 * Lowers a text in place, code point by code point, with GLib.
 */
#include "engine/text/LetterCase.h"

#include <glib.h>

namespace Trellis
{

std::u32string ToLowerCase(std::u32string text)
{
    for (auto& character : text)
        character = g_unichar_tolower(character);
    return text;
}

}
