#pragma once

#include "core/Namespaces.h"
#include "engine/base/Enum.h"

#include <string_view>

namespace Corvelle
{

TRELLIS_ENUM(eSupportedLanguages, int, Korean = 1, English, Japanese, ChineseTraditional, ChineseSimplified, Thai, Spanish, Vietnamese,
    Russian, Indonesian, French, Italian, Turkish, Portuguese, German);

// English stands in for whatever is not supported.
namespace SupportedLanguages
{

// A code is also the name of the language's column in the localisation: "ko", "zh_cht".
eSupportedLanguages FromCode(std::string_view code);
std::string_view ToCode(eSupportedLanguages);

// "ko-KR"
std::string_view ToCultureCode(eSupportedLanguages);

eSupportedLanguages FromSystem();

}

}
