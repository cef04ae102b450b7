#pragma once

#include "core/Namespaces.h"

#include <string>
#include <string_view>

namespace Corvelle
{

// The UTF-16 unit at the index; 0 outside the text.
char16_t GetSafeChar(std::string_view text, int index);

// For identifiers, so letters and digits are those of ASCII: "HTMLParser2" becomes "HTML_Parser_2".
std::string ConvertPascalCaseToSnakeCase(std::string_view);
std::string ConvertPascalCaseToLowerSnakeCase(std::string_view);
std::string ConvertPascalCaseToUpperSnakeCase(std::string_view);

}
