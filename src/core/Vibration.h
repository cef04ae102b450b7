#pragma once

#include "core/Namespaces.h"

#include <vector>

// Each call replaces the vibration that is under way.
namespace Corvelle::Vibration
{

void Vibrate(int milliseconds);

// Milliseconds of rest and of vibration in turn, a rest first. At its end the pattern goes on from the index `repeat`, if it has that.
void Vibrate(std::vector<int> pattern, int repeat);

void Cancel();

}
