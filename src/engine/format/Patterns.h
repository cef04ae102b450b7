#pragma once

#include "engine/format/Format.h"

// The patterns behind FormatArgument::ToString.
namespace Trellis::Detail
{

// The number is given in plain decimal digits, such as "-1234.5".
std::string FormatNumber(std::string_view number, std::string_view pattern, Culture);
std::string FormatDate(DateTimeOffset, std::string_view pattern, Culture);
std::string FormatSpan(TimeSpan, std::string_view pattern);

}
