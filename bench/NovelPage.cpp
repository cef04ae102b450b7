#include "bench/FrameMeter.h"
#include "bench/OnHomeScreen.h"
#include "engine/controls/Button.h"
#include "screens/common/CommonButtonWidget.h"
#include "screens/reading/novel/ContentEpisodeListView.h"
#include "screens/reading/novel/ContentNovelScreenParameter.h"
#include "screens/reading/viewer/EpisodePlayerView.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"

#include <cstdlib>

namespace Plumvine::Screens
{

namespace
{

constexpr int64_t rainNovel = 1;

template<class T>
Ref<T> OnView()
{
    return UIService::Instance()->CurrentScene()->Node().FindDown<T>();
}

void OpenPage(Bench::FrameMeter& meter)
{
    meter.WarmUp();
    UIService::Instance()->ShowSceneUI<ContentNovelScreen>({ContentNovelModel{.Id = rainNovel}});
    meter.WarmUp();
}

// Down and up at the speed of a fling, once every page is loaded.
void Scroll(benchmark::State& state)
{
    constexpr double distancePerFrame = 40;
    Bench::FrameMeter meter;
    OpenPage(meter);
    auto& list = OnView<ContentEpisodeListView>()->Adapter();
    for (auto loaded = 0; std::exchange(loaded, list.Items().Count()) < list.Items().Count();)
    {
        list.ScrollBy(list.DistanceToEnd());
        meter.WarmUp();
    }
    if (list.Items().Count() != state.range(0))
        return state.SkipWithError("not all episodes were loaded");

    auto step = distancePerFrame;
    meter.Measure(state,
        [&]
        {
            step = list.Position() <= 0 ? distancePerFrame : list.DistanceToEnd() <= 0 ? -distancePerFrame : step;
            list.ScrollBy(step);
            meter.Step();
        });
}

// From the tap on "continue" until the overlay has gone from the stage, with frames at the pace of a display. The episode then begins with
// its title card, which takes the time that its author chose.
void Open(benchmark::State& state)
{
    Bench::FrameMeter meter;
    OpenPage(meter);
    auto const isPlaying = []
    {
        auto const player = OnView<EpisodePlayerView>();
        return player && player->CurrentCommand().Value() && UIService::Instance()->Popups().empty();
    };
    for ([[maybe_unused]] auto const iteration : state)
    {
        OnView<CommonButtonWidget>()->Node().Find<Button>()->Click();
        if (!RunUntil(isPlaying))
            state.SkipWithError("the episode does not begin");
    }
}

void NovelPageScroll(benchmark::State& state)
{
    OnHomeScreen(state, Scroll, [&](LocalApp const& app) { app.Serialise(rainNovel, static_cast<int>(state.range(0))); });
}

void OpenEpisode(benchmark::State& state)
{
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    OnHomeScreen(state, Open);
}

BENCHMARK(NovelPageScroll)->Unit(benchmark::kMicrosecond)->Arg(20)->Arg(1000)->Iterations(3600);
BENCHMARK(OpenEpisode)->Unit(benchmark::kMillisecond)->Iterations(1)->MeasureProcessCPUTime()->UseRealTime();

}

}
