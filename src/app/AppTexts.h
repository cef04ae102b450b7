#pragma once

#include "core/Namespaces.h"
#include "engine/format/Format.h"

#include <span>
#include <string>

namespace Plumvine
{

class LocalizationMgr;

namespace AppTexts
{

// The text function of the app. Without arguments a text comes as it stands, placeholders and all. One whose placeholders do not fit the
// arguments is logged and comes as "FORMAT_ERROR(key)".
std::string GetString(LocalizationMgr const&, std::string_view key, std::span<FormatArgument const>);

}

}
