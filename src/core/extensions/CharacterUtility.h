#pragma once

#include "core/Namespaces.h"

namespace Corvelle
{

namespace CharacterUtility
{

// 1 for a Latin letter, 2 for Hangul and ideographs, 0 for everything else.
constexpr int GetCharacterWidth(char32_t character)
{
    auto const isIn = [character](char32_t first, char32_t last) { return character >= first && character <= last; };
    if (isIn('A', 'Z') || isIn('a', 'z'))
        return 1;
    auto const isIdeograph = isIn(0x3400, 0x4DBF) || isIn(0x4E00, 0x9FFF) || isIn(0xF900, 0xFAFF);
    auto const isHangul = isIn(0x3130, 0x318F) || isIn(0xAC00, 0xD7AF);
    return isIdeograph || isHangul ? 2 : 0;
}

}

}
