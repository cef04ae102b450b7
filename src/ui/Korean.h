#pragma once

#include "core/Namespaces.h"

#include <string>
#include <string_view>

namespace Corvelle::UI::Korean
{

// Turns each particle pattern such as "(이)가" into the form that suits the syllable before it. Tags in square brackets are skipped, and
// so is the 〉 behind a title; a text in which that leads nowhere stays as it is.
std::string Replace(std::string_view);

// Whether a character is a Hangul syllable with a final consonant.
bool HasJong(char32_t);
bool HasJongExceptRieul(char32_t);

}
