#pragma once

#include "core/Namespaces.h"
#include "engine/text/Text.h"

namespace Corvelle
{

// Cuts the text, which the label shows already, behind so many lines and ends it in " ..." inside the container's width.
void TruncateText(Text& label, std::string_view text, SceneObject& container, int maxLineCount);

// For measuring a text before the label shows it, with TextLayout.
inline TextLayoutSettings MakeTextLayoutSettings(Text const& label)
{
    return label.Settings();
}

// The indices of a line's characters, the end excluded. A line that does not exist stands for the whole text.
std::pair<int, int> GetLineRange(TextLayout const&, int lineIndex);
float GetLineWidth(TextLayout const&, int lineIndex);

}
