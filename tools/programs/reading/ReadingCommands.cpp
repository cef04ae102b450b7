#include "engine/input/Input.h"
#include "player/commands/WaitInputCommand.h"
#include "screens/reading/viewer/EpisodePlayerView.h"
#include "tools/journey/Journey.h"
#include "tools/programs/reading/EpisodeHostScene.h"
#include "ui/UIService.h"

#include <limits>
#include <stdexcept>

// The commands for reading in the app.
namespace Plumvine::Screens
{

using namespace Journeys;

namespace
{

EpisodePlayerView& PlayerOnView()
{
    auto const view = UIService::Instance()->CurrentScene()->Node().FindDown<EpisodePlayerView>();
    if (!view)
        throw std::runtime_error("the screen has no player");
    return *view;
}

void TapStage(Journey& journey)
{
    auto const middle = PlayerOnView().Node().WorldRect().Center();
    Input::PointerDown(middle);
    journey.StepFrame();
    Input::PointerUp(middle);
    journey.StepFrame();
}

// "episode ID" opens an episode of the sample library, and ends when it begins to play.
void OpenEpisode(Journey& journey, Step& step)
{
    auto const id = static_cast<int64_t>(step.Number());
    UIService::Instance()->ShowSceneUI<EpisodeHostScene>({.NovelId = id / 100, .EpisodeId = id}, {.AllowSameScene = true});
    journey.WaitUntil([] { return !!PlayerOnView().CurrentCommand().Value(); }, "the episode does not begin");
}

// "read ORDER-ID" goes on until that line stands whole, and "read end" up to the end scene. Unless auto play is on, it taps the stage
// whenever the player waits.
void Read(Journey& journey, Step& step)
{
    auto const toEnd = step.Accept("end");
    auto const target = toEnd ? std::numeric_limits<int64_t>::max() : static_cast<int64_t>(step.Number());
    auto& view = PlayerOnView();
    auto const waits = [&] { return view.CurrentCommand()->As<Episode::WaitInputCommand>() || view.IsLastCommand(); };

    journey.WaitUntil(waits, "the player does not come to wait");
    while (view.CurrentOrderID() < target && !view.IsLastCommand())
    {
        auto const wait = view.CurrentCommand().Value();
        if (!view.AutoPlay().Value())
            TapStage(journey);
        journey.WaitUntil([&] { return view.CurrentCommand().Value() != wait && waits(); }, "the player does not go on");
    }
    if (!toEnd && view.CurrentOrderID() != target)
        throw std::runtime_error(fmt::format("the player waits at line {}", view.CurrentOrderID()));
}

RegisterCommand const episode("episode", OpenEpisode);
RegisterCommand const read("read", Read);

}

}
