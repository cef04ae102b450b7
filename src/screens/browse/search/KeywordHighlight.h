#pragma once

#include <string>
#include <string_view>

namespace Plumvine::Screens
{

// Markup that shows the text as it stands, with the accent on every occurrence of the keyword in whatever letter case.
std::string HighlightKeyword(std::string_view text, std::string_view keyword);

}
