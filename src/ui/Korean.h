#pragma once

#include "core/Namespaces.h"
#include "engine/format/Format.h"

#include <span>
#include <string>
#include <string_view>

namespace Corvelle::UI::Korean
{

// Fills in the arguments, and turns each particle pattern of the format, such as "(이)가", into the form that suits the syllable before it.
// A pattern inside an argument stands as it was written. Tags in square brackets are skipped, and so is the 〉 behind a title; where that
// leads nowhere, no pattern of the format is turned.
std::string Replace(std::string_view format, std::span<FormatArgument const>);

// Whether a character is a Hangul syllable with a final consonant.
bool HasJong(char32_t);
bool HasJongExceptRieul(char32_t);

}
