/*
 * Runs a scripted journey as a benchmark and reports what its frames cost. Two commands are
 * registered for the scripts: one writes a large picture, the other connects a handler that adds
 * the time of each following frame to a shared vector, from which the longest and the mean are
 * taken at the end.
 */
#include "bench/TimedJourney.h"

#include "bench/ThreadTime.h"
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/ScreenRecorder.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Frame.h"
#include "tools/journey/Journey.h"
#include "ui/UIService.h"

#include <numeric>
#include <random>

namespace Trellis::Bench
{

using namespace Journeys;

namespace
{

std::vector<double> frameMilliseconds;

// Noise packs as badly as anything that a camera sees.
void MakePhoto(Journey& journey, Step&)
{
    constexpr PixelSize size{4000, 3000};
    // 4000 x 3000 x 4 makes 48 000 000 bytes.
    Bytes pixels(size_t{4} * size.Width * size.Height);
    std::minstd_rand random(std::random_device{}());
    // Each fourth byte is the alpha and stays opaque.
    for (size_t index = 0; index < pixels.size(); ++index)
        pixels[index] = index % 4 == 3 ? 255 : static_cast<uint8_t>(random());
    Files::Write(journey.ScratchFolder() / "photo.jpg", Bitmap(size, std::move(pixels)).EncodeJpeg(80));
}

void TimeFrames(Journey&, Step&)
{
    auto const recorder = std::make_shared<ScreenRecorder>();
    // Recorded once before the clock starts, which keeps this cost out of the first entry.
    recorder->Record();
    Frame::On(FramePhase::Destroy)
        .Connect(Corvelle::UI::UIService::Instance().Get(),
            [recorder, lastEnd = MillisecondsOfThisThread()]() mutable
            {
                recorder->Record();
                auto const now = MillisecondsOfThisThread();
                // Entries adjoin without a gap: ends at 5, 12 and 20 ms give 7 and 8.
                frameMilliseconds.push_back(now - std::exchange(lastEnd, now));
            });
}

RegisterCommand const makePhoto("make-photo", MakePhoto);
RegisterCommand const timeFrames("time-frames", TimeFrames);

}

void MeasureJourney(benchmark::State& state, std::string_view script)
{
    TemporaryFolder const pictures;
    frameMilliseconds.clear();
    for ([[maybe_unused]] auto const iteration : state)
        Journey::RunText("benchmark", script, pictures / "failure");
    // Without "time-frames" in the script there is nothing to take a maximum of.
    if (frameMilliseconds.empty())
        return state.SkipWithError("no frame was timed");
    state.counters["longest frame ms"] = std::ranges::max(frameMilliseconds);
    state.counters["mean frame ms"]
        = std::reduce(frameMilliseconds.begin(), frameMilliseconds.end()) / static_cast<double>(frameMilliseconds.size());
}

}
