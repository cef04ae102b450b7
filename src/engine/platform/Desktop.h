#pragma once

#include <string>
#include <string_view>

// What the Platform takes straight from the operating system.
namespace Trellis::Desktop
{

bool IsWebAddress(std::string_view);

// The address becomes one argument of the system's opener; no shell sees it.
bool StartBrowser(std::string address);

std::string AnonymousMachineId();

// From the locale variables: "ko_KR.UTF-8" gives "ko-KR". Empty when none is set.
std::string LanguageTag();

}
