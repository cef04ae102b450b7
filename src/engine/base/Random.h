#pragma once

#include <random>

// The one generator of the main thread. Not for secrets.
namespace Trellis::Random
{

std::mt19937& Generator();
void Seed(unsigned);

// The upper bound is left out for whole numbers and included for floats. An empty range gives the lower bound.
int Range(int min, int maxExclusive);
float Range(float min, float max);

}
