#include "workshop/editor/common/EpisodeScriptMessageCalculator.h"

#include "foundation/settings/WorkshopLimits.h"

#include <algorithm>
#include <cmath>

namespace Plumvine::Workshop::EpisodeScriptMessageCalculator
{

using Const::Workshop::Editor::MAX_TEXT_LINE;
using Const::Workshop::Editor::SINGLE_LINE_CHARACTER_COUNT;

Size CalculateSize(float width, float fix)
{
    auto const size = std::floor(width * fix / SINGLE_LINE_CHARACTER_COUNT);
    return std::isfinite(size) ? Size{static_cast<int>(size), size * SINGLE_LINE_CHARACTER_COUNT} : Size();
}

char16_t OnValidateInput(std::u16string_view text, int /*charIndex*/, char16_t addedChar)
{
    auto const lineCount = std::ranges::count(text, u'\n') + 1;
    if (lineCount < MAX_TEXT_LINE)
        return addedChar;
    auto const lastLine = text.substr(text.rfind(u'\n') + 1);
    auto const fits = lineCount == MAX_TEXT_LINE && addedChar != u'\n' && lastLine.size() < SINGLE_LINE_CHARACTER_COUNT;
    return fits ? addedChar : 0;
}

}
