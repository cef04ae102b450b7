/*
 * Measures what each frame costs the main thread while 40 covers arrive from a local HTTP server
 * into a scrolling list. DecodeCovers encodes one picture, serves it at whatever address is asked
 * for, and calls ScrollWhileCoversArrive once per iteration, each time with a new user folder and
 * a Shutdown afterwards. The costs of the frames of all iterations go into one vector, from which
 * the mean and the worst are taken.
 */
#include "app/services/images/S3ImageProvider.h"
#include "bench/ThreadTime.h"
#include "engine/base/Shutdown.h"
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/RawImage.h"
#include "engine/drawing/ScreenRecorder.h"
#include "engine/http/HttpClient.h"
#include "engine/layout/Instantiate.h"
#include "engine/lists/RecyclingList.h"
#include "engine/objects/Scene.h"
#include "engine/storage/Files.h"
#include "engine/storage/TemporaryFolder.h"
#include "engine/tasks/Frame.h"
#include "server/http/HttpListener.h"

#include <benchmark/benchmark.h>
#include <chrono>
#include <numeric>
#include <thread>

namespace Plumvine::Bench
{

namespace
{

using Clock = std::chrono::steady_clock;

constexpr int coverCount = 40;
constexpr PixelSize coverSize{952, 1360};
constexpr std::chrono::microseconds frameTime{16'667};

Task<> ShowCover(Ref<Services::S3ImageProvider> provider, std::string address, ViewsHolder* row, int index)
{
    auto const texture = co_await provider->Fetch(std::move(address));
    // The row may have been bound to another item during the download. A late picture is then
    // dropped instead of showing on the wrong row.
    if (row->ItemIndex() == index)
        row->Root().FindDown<RawImage>()->SetTexture(texture);
}

// Asks for all covers at once and scrolls at 60 frames a second until they have arrived. Gives what each frame cost the main thread.
std::vector<double> ScrollWhileCoversArrive(int port)
{
    // The index wraps at coverCount, so rows 0, 40 and 80 share an address and the 1000 rows need
    // only 40 pictures.
    auto const addressOf = [port](int index) { return fmt::format("http://127.0.0.1:{}/{}.png", port, index % coverCount); };
    auto const provider = Make<Services::S3ImageProvider>(ServerConfiguration(), 100, nullptr, Services::budgetOfCovers);
    DefineLayout("Bench/Row", R"(<Row padding="16 64"><RawImage width="238" height="340" radius="20" cover="true"/></Row>)");
    DefineLayout("Bench/List", R"(<Canvas><List row="Bench/Row" fill=""/></Canvas>)");
    auto const list = Instantiate("Bench/List")->FindDown<RecyclingList>();
    list->RowBound.Connect(
        provider.Get(), [&](ViewsHolder& row) { Run(ShowCover(provider, addressOf(row.ItemIndex()), &row, row.ItemIndex())); });
    Scene::LayOutNow();
    list->ResetItems(1000);

    // The HTTP client starts with its first request, which in the app is the sign-in.
    HttpClient::SendBlocking({.Address = addressOf(0)}).EnsureSuccess();

    ScreenRecorder recorder;
    std::vector<Task<std::shared_ptr<Texture>>> covers;
    std::vector<double> frames;
    do
    {
        // The deadline counts from the start of this frame. A frame that overruns is followed at
        // once by the next, and later frames do not hurry to catch up.
        auto const next = Clock::now() + frameTime;
        auto const began = Trellis::Bench::MillisecondsOfThisThread();
        // Fills up in the first frame only, which therefore carries the cost of starting all 40
        // requests.
        while (std::ssize(covers) < coverCount)
            covers.push_back(provider->Fetch(addressOf(static_cast<int>(covers.size()))));
        list->ScrollBy(60);
        Frame::Step(std::chrono::duration<float>(frameTime).count());
        benchmark::DoNotOptimize(recorder.Record());
        // Read before the sleep, so waiting for the next frame is not part of the cost.
        frames.push_back(Trellis::Bench::MillisecondsOfThisThread() - began);
        std::this_thread::sleep_until(next);
    } while (!std::ranges::all_of(covers, [](auto const& cover) { return cover.IsDone(); }));

    if (!std::ranges::all_of(covers, [](auto& cover) { return IsAlive(cover.Take()); }))
        throw std::runtime_error("a cover did not arrive");
    // The row handler refers to locals of this function, so the list is taken down before they go.
    list->Node().Destroy();
    return frames;
}

// Downloading, caching, decoding and showing; handing the pictures to the graphics device belongs to the drawing calls.
void DecodeCovers(benchmark::State& state)
{
    auto const png = Bitmap::FromSvg(Files::ReadText(Paths::Content() / "Covers/rain.svg"), coverSize).value().EncodePng();
    Server::Response const reply{.Headers = {{"Cache-Control", "max-age=3600"}}, .Body = std::string(AsText(png))};
    // Port 0 lets the system pick a free one, which server.Port() then tells. The handler refers
    // to reply, which must outlive the server and so is declared first.
    Server::HttpListener const server(0, [&](auto const&) { return reply; });

    std::vector<double> frames;
    for (auto _ : state)
    {
        // A new folder each time keeps covers cached by one iteration from sparing the next its
        // downloads. It outlives Shutdown, which comes before the end of the loop body.
        TemporaryFolder const userFolder;
        Paths::SetUserFolder(userFolder.Root());
        std::ranges::copy(ScrollWhileCoversArrive(server.Port()), std::back_inserter(frames));
        Shutdown();
        Paths::SetUserFolder({});
    }
    // Averaged over the iterations, unlike the two figures below: 150 frames in 5 iterations give
    // 30.
    state.counters["frames"] = {static_cast<double>(frames.size()), benchmark::Counter::kAvgIterations};
    state.counters["mean frame ms"] = std::accumulate(frames.begin(), frames.end(), 0.0) / static_cast<double>(frames.size());
    state.counters["worst frame ms"] = std::ranges::max(frames);
}

BENCHMARK(DecodeCovers)->Iterations(5)->UseRealTime()->Unit(benchmark::kMillisecond);

}

}
