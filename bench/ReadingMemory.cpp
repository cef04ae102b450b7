#include "engine/base/Shutdown.h"
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/ScreenRecorder.h"
#include "engine/tasks/Frame.h"
#include "tools/journey/Journey.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <fstream>

namespace Trellis::Journeys
{

namespace
{

// Stands for the window, so that the driver holds what it would hold there. Drawing each frame in software would take minutes.
class Display : public Object
{
public:
    Display()
    {
        Frame::On(FramePhase::Draw).Connect(this, [this] { Draw(); });
    }

private:
    void Draw()
    {
        constexpr double secondsBetweenPictures = 1;
        m_recorder.Record();

        // The driver lets go of deleted textures only with its next picture, which a window draws at once.
        auto& device = GraphicsDevice::Current();
        if (Time::UnscaledElapsed() < m_nextTime && device.TextureBytes() >= m_textureBytes)
            return;
        m_nextTime = Time::UnscaledElapsed() + secondsBetweenPictures;
        device.DrawToBitmap(m_recorder.List());
        m_textureBytes = device.TextureBytes();
    }

    ScreenRecorder m_recorder;
    double m_nextTime = 0;
    size_t m_textureBytes = 0;
};

RegisterCommand const display("display", [](Journey&, Step&) { Singleton<Display>(); });

void ForgetPeak()
{
    std::ofstream("/proc/self/clear_refs") << "5";
}

double PeakResidentMegabytes()
{
    std::ifstream status("/proc/self/status");
    double kilobytes = 0;
    for (std::string word; status >> word;)
    {
        if (word == "VmHWM:")
            status >> kilobytes;
    }
    return kilobytes / 1024;
}

// The most that the process holds from the launch to the end of three episodes in a row in full screen, which must stay under 300 MB. It
// includes the development server, the graphics driver with all textures, and whatever earlier benchmarks have left: run it alone for the
// exact figure.
void ReadingMemory(benchmark::State& state)
{
    // No sample episode needs more memory than the second of these.
    constexpr auto script = R"(
        app as haru.reads@example.com
        display
        seconds 2
        reveal "옥탑방 마녀의 커피"
        tap "옥탑방 마녀의 커피"
        tap "첫 화 보기"
        tap m_screenModeButton
        read end
        tap Stage
        tap "다음 화 보기"
        read end
        tap Stage
        tap "다음 화 보기"
        read end
        seconds 1)";
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    TemporaryFolder const pictures;
    ForgetPeak();
    for ([[maybe_unused]] auto const iteration : state)
    {
        try
        {
            Journey::RunText("ReadingMemory", script, pictures / "failure");
        }
        catch (JourneyError const& error)
        {
            state.SkipWithError(error.what());
        }
    }
    state.counters["resident MB"] = PeakResidentMegabytes();
}

BENCHMARK(ReadingMemory)->Unit(benchmark::kSecond)->Iterations(1);

}

}
