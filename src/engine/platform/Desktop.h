#pragma once

#include "engine/tasks/Task.h"

#include <string>
#include <string_view>

// What the Platform takes straight from the operating system.
namespace Trellis::Desktop
{

bool IsWebAddress(std::string_view);

// The address becomes one argument of the system's opener; no shell sees it. False when there is no opener, or it finds no browser.
Task<bool> StartBrowserAsync(std::string address);

std::string AnonymousMachineId();

// From the locale variables: "ko_KR.UTF-8" gives "ko-KR". Empty when none is set.
std::string LanguageTag();

}
