#pragma once

#include <ctime>

namespace Trellis::Bench
{

// Unlike the time on the wall, this does not depend on what else the machine is doing.
inline double MillisecondsOfThisThread()
{
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

}
