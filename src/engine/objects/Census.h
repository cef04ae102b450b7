#pragma once

#include <cstddef>

// What is in memory right now. A test compares the numbers before and after a screen to see that it has left nothing behind.
namespace Trellis::Census
{

// Retired ones count until they are freed.
size_t Objects();
size_t Coroutines();

}
