#pragma once

#include <functional>
#include <string>
#include <string_view>

// The texts of a layout are localisation keys. Until a resolver is installed, every key stands for itself.
namespace Trellis::TextKeys
{

using Resolver = std::function<std::string(std::string_view key)>;

// Takes effect on the texts that exist already, like Refresh.
void SetResolver(Resolver);
std::string Resolve(std::string_view key);

// For a change of language: every text that shows a key looks it up again.
void Refresh();

}
