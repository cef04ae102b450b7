#include "engine/base/Random.h"

#include "engine/base/Shutdown.h"

#include <cmath>

namespace Trellis::Random
{

namespace
{

struct State
{
    std::mt19937 Generator{std::random_device()()};
};

}

std::mt19937& Generator()
{
    return Singleton<State>().Generator;
}

void Seed(unsigned seed)
{
    Generator().seed(seed);
}

int Range(int min, int maxExclusive)
{
    return maxExclusive <= min ? min : std::uniform_int_distribution(min, maxExclusive - 1)(Generator());
}

float Range(float min, float max)
{
    return max <= min ? min : std::min(max, std::uniform_real_distribution(min, std::nextafter(max, INFINITY))(Generator()));
}

}
