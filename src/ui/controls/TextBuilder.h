#pragma once

#include "ui/LocalKey.h"

#include <functional>
#include <string>
#include <vector>

namespace Corvelle::UI
{

class UIService;

// Makes a label's text, and makes it again in another language.
using TextBuilder = std::function<std::string(UIService&)>;

TextBuilder CreateTextBuilder(LocalKey);
std::vector<TextBuilder> CreateTextBuilders(std::vector<std::string> const& localKeys);

// Empty without a builder.
std::string BuildText(TextBuilder const&, UIService&);

}
