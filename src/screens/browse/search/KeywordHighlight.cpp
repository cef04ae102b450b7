/*
 * Finds the keyword in a lower-case copy, but cuts the pieces from the text itself, so they keep
 * their letter case.
 */
#include "screens/browse/search/KeywordHighlight.h"

#include "core/Namespaces.h"
#include "engine/text/LetterCase.h"
#include "engine/text/RichText.h"
#include "engine/text/Utf16.h"
#include "screens/common/Coloured.h"

namespace Plumvine::Screens
{

std::string HighlightKeyword(std::string_view text, std::string_view keyword)
{
    auto const characters = ToCodePoints(text);
    auto const piece = [&](size_t start, size_t count) { return EscapeRichText(ToUtf8(characters.substr(start, count))); };
    // Positions found here cut the original, so both must have the same number of code points.
    auto const searched = ToLowerCase(characters);
    auto const wanted = ToLowerCase(ToCodePoints(keyword));

    std::string markup;
    size_t start = 0;
    // An empty keyword ends the loop at once. Matches do not overlap: "ana" in "Banana" colours
    // one.
    for (auto match = searched.find(wanted); !wanted.empty() && match != std::u32string::npos; match = searched.find(wanted, start))
    {
        markup += piece(start, match - start) + Coloured(piece(match, wanted.size()), "accent");
        start = match + wanted.size();
    }
    return markup + piece(start, std::u32string::npos);
}

}
