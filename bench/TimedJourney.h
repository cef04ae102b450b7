#pragma once

#include <benchmark/benchmark.h>

#include <string_view>

namespace Trellis::Bench
{

// Runs a journey and reports the longest and the mean of its frames after the command "time-frames", in processor time of the main thread
// up to the list of what to draw. Its command "make-photo" writes twelve megapixels to scratch/photo.jpg.
void MeasureJourney(benchmark::State&, std::string_view script);

}
