#pragma once

#include "engine/base/Enum.h"

namespace Trellis
{

// In the alphabetical order of Unicode's two-letter names, from Cc to Zs, as HarfBuzz counts them.
TRELLIS_ENUM(UnicodeCategory, int, Control, Format, Unassigned, PrivateUse, Surrogate, LowercaseLetter, ModifierLetter, OtherLetter,
    TitlecaseLetter, UppercaseLetter, SpacingMark, EnclosingMark, NonSpacingMark, DecimalNumber, LetterNumber, OtherNumber,
    ConnectorPunctuation, DashPunctuation, ClosePunctuation, FinalPunctuation, InitialPunctuation, OtherPunctuation, OpenPunctuation,
    CurrencySymbol, ModifierSymbol, MathSymbol, OtherSymbol, LineSeparator, ParagraphSeparator, SpaceSeparator);

UnicodeCategory CategoryOf(char32_t);

}
