#pragma once

#include <string_view>

// The rules of the fields in which a line's text is written.
namespace Plumvine::Workshop::EpisodeScriptMessageCalculator
{

struct Size
{
    int FontSize = 0;
    float Width = 0; // Of a full line at that size.

    bool operator==(Size const&) const = default;
};

// The largest letters of which a full line fits into the width times the factor.
Size CalculateSize(float width, float fix);

// An input field's validator: a text has three lines at most, and the third is no longer than a full line.
char16_t OnValidateInput(std::u16string_view text, int charIndex, char16_t addedChar);

}
