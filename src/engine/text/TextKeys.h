#pragma once

#include "engine/format/Format.h"

#include <array>
#include <functional>

// The texts of a layout are localisation keys, and code adds arguments to its own. Until a resolver is installed, every key stands for
// itself.
namespace Trellis::TextKeys
{

using Resolver = std::function<std::optional<std::string>(std::string_view key, std::span<FormatArgument const>)>;

// Takes effect on the texts that exist already, like Refresh.
void SetResolver(Resolver);

// Nothing for a key without a text.
std::optional<std::string> Find(std::string_view key, std::span<FormatArgument const>);

template<class... A>
std::string Resolve(std::string_view key, A const&... arguments)
{
    return Find(key, std::array<FormatArgument, sizeof...(A)>{FormatArgument(arguments)...}).value_or("");
}

// For a change of language: every text that shows a key looks it up again.
void Refresh();

}
