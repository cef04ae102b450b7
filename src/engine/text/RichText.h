#pragma once

#include "engine/base/Color.h"

#include <string>
#include <string_view>
#include <vector>

// Markup inside a text: <color=#FE3967>…</color> and <size=30>…</size>. Any other tag, and one without its partner, shows as text.
namespace Trellis
{

// Makes a text from a user or a file show exactly as it was written, also between tags of ours.
std::string EscapeRichText(std::string_view);

struct RichTextTag
{
    enum class Kind
    {
        Color,
        Size,
    };

    size_t Begin = 0; // In bytes.
    size_t End = 0;
    Kind Type = Kind::Color;
    bool Closes = false;
    Color Colour;
    float Size = 0;
};

// The tags that count, in text order.
std::vector<RichTextTag> FindRichTextTags(std::string_view);

}
