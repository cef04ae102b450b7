/*
 * Drives the character editor through journey scripts and measures it from inside them. RunScript
 * parks a callback in one variable shared by the whole file, and the script command measure-editor
 * calls it wherever the script names it, so only one script can run at a time. The first two
 * benchmarks time single frames with a FrameMeter once the hair parts are on screen. The third
 * builds a long script from the category table and reads the heap at three points of it. A
 * JourneyError marks the benchmark as skipped.
 */
#include "bench/FrameMeter.h"
#include "engine/base/Shutdown.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/ScreenRecorder.h"
#include "engine/tasks/Frame.h"
#include "player/characters/CorvelleSkeletonAnimation.h"
#include "tools/journey/Journey.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"
#include "workshop/characters/edit/CharacterGenderSelectorView.h"
#include "workshop/characters/figure/CharacterView.h"
#include "workshop/characters/parts/CharacterPartCategory.h"
#include "workshop/characters/parts/CharacterPartListAdapter.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <malloc.h>

namespace Plumvine::Workshop
{

using namespace Journeys;

namespace
{

constexpr auto openLibrary = R"(
    app as yunseul@example.com
    tap BottomNavigationTabWidget_CUSTOMIZING
)";

constexpr auto openHair = R"(
    tap m_createcharacterButton
    tap "얼굴"
    tap "헤어"
    expect CharacterPartItem
    measure-editor
)";

std::function<void(Journey&)> measurement;

// Looks up the callback when the command runs, not when it is registered, so one registration
// serves each benchmark here. Outside RunScript the callback is empty and calling it throws.
RegisterCommand const measure("measure-editor", [](Journey& journey, Step&) { measurement(journey); });

void RunScript(benchmark::State& state, std::string const& script, std::function<void(Journey&)> measureNow)
{
    TemporaryFolder const pictures;
    measurement = std::move(measureNow);
    try
    {
        Journey::RunText("CharacterEditor", openLibrary + script, pictures / "failure");
    }
    catch (JourneyError const& error)
    {
        state.SkipWithError(error.what());
    }
    // The callbacks refer to locals of the benchmark that passed them, so none may stay behind
    // after its script.
    measurement = nullptr;
}

template<class T>
T& OnScreen()
{
    // Searches the current scene anew at each call and dereferences the result unchecked: call it
    // only while that scene holds a T.
    return *UIService::Instance()->CurrentScene()->Node().FindDown<T>();
}

void TapCell(int index)
{
    auto& grid = OnScreen<CharacterPartListAdapter>();
    // A cell out of view has nothing to click, so the grid scrolls to it first and the cell is
    // asked for again.
    if (!grid.VisibleCell(index))
        grid.ScrollToCell(index);
    grid.VisibleCell(index)->Root().FindDown<Button>()->Click();
}

// From the tap on a part that is loaded to the end of the frame that shows it, which must take under 16 ms.
void ChangePart(benchmark::State& state)
{
    RunScript(state, openHair,
        [&](Journey& journey)
        {
            // Both parts are put on once before measuring, so that the timed taps do not wait for
            // a load.
            for (auto const cell : {1, 2})
            {
                TapCell(cell);
                journey.WaitUntilStill();
            }
            // Reads which hair the skeleton shows at the moment of the call. Comparing it before
            // and after a frame proves that the tap took effect.
            auto const hair = [] { return OnScreen<CharacterView>().Character()->GetSkeleton()->FindSlot("Hair")->Shown()->Source; };
            Bench::FrameMeter meter;
            int taps = 0;
            meter.Measure(state,
                [&]
                {
                    auto const former = hair();
                    // The preparation ended on cell 2, so the taps go 1, 2, 1, 2 and the first one
                    // already changes the hair.
                    TapCell(1 + taps++ % 2);
                    meter.Step();
                    if (hair() == former)
                        throw std::runtime_error("the part does not show in the frame of its tap");
                });
        });
}

BENCHMARK(ChangePart)->Unit(benchmark::kMicrosecond)->Iterations(300);

// The longest list goes down and up at the speed of a fling below the breathing figure. A frame must take under 4 ms.
void PartGridScroll(benchmark::State& state)
{
    constexpr double distancePerFrame = 40;
    RunScript(state, openHair,
        [&](Journey&)
        {
            Bench::FrameMeter meter;
            auto& grid = OnScreen<CharacterPartListAdapter>();
            auto step = distancePerFrame;
            meter.Measure(state,
                [&]
                {
                    // The step turns only at the ends: 40 at the top, -40 at the bottom, and in
                    // between it keeps its sign. The top is tested first, so a list too short to
                    // scroll keeps asking for 40.
                    step = grid.Position() <= 0 ? distancePerFrame : grid.DistanceToEnd() <= 0 ? -distancePerFrame : step;
                    grid.ScrollBy(step);
                    meter.Step();
                });
        });
}

// 1800 frames of 1/60 s are 30 seconds of scrolling.
BENCHMARK(PartGridScroll)->Unit(benchmark::kMicrosecond)->Iterations(1800);

void TryOnAll(Journey& journey, Step&)
{
    ScreenRecorder recorder;
    for (int cell = 0; cell < OnScreen<CharacterPartListAdapter>().CellCount(); ++cell)
    {
        TapCell(cell);
        journey.Settle();
        journey.StepFrame();
        // Drawing the picture makes the driver take up the part's textures, which the heap figures
        // are meant to include. Frames that need no drawing are passed over.
        if (recorder.Record())
            GraphicsDevice::Current().DrawToBitmap(recorder.List());
    }
}

void ChangeGender(Journey&, Step&)
{
    auto& gender = OnScreen<CharacterGenderSelectorView>().SelectedGender();
    gender.Set(gender.Value() == CharacterGenderType::Male ? CharacterGenderType::Female : CharacterGenderType::Male);
}

RegisterCommand const commands[] = {{"try-on-all", TryOnAll}, {"change-gender", ChangeGender}};

// The steps that try on each part of each category that the editor offers.
std::string TourOfCategories()
{
    std::string steps;
    for (size_t group = 0; group < PartCategoryGroups().size(); ++group)
    {
        // Script numbers start at 1 where the indices start at 0: the first group gives "tap
        // CategoryItem #1", and its second category "tap CategoryItem #2", then try-on-all and the
        // title button. The tap on the title button after the inner loop leaves the group itself.
        auto const& categories = PartCategoryGroups()[group].Categories;
        steps += fmt::format("tap CategoryItem #{}\n", group + 1);
        for (size_t index = 0; index < categories.size(); ++index)
        {
            // The skipped category still uses up its index, so those after it keep their right
            // numbers.
            if (categories[index] != CharacterPartCategory::BodySkin)
                steps += fmt::format("tap CategoryItem #{}\ntry-on-all\ntap m_titleButton\n", index + 1);
        }
        steps += "tap m_titleButton\n";
    }
    return steps;
}

// What the allocator has handed out, the software driver's textures included: after a short visit to the editor, after trying on every
// part of both genders, and after leaving. The last figure must be back near the first.
void TryOnEveryPart(benchmark::State& state)
{
    // Ends with measure-editor itself. With the one between the second tour and the last leave,
    // the script measures three times, in the order of the names below.
    std::string const leave = "back\ntap NoticePopup \"확인\"\npicture library\nmeasure-editor\n";
    auto const script = "tap m_createcharacterButton\npicture editor\n" + leave + "tap m_createcharacterButton\n" + TourOfCategories()
        + "change-gender\ntap CharacterPartListPopup \"확인\"\n" + TourOfCategories() + "measure-editor\n" + leave;

    std::array const names{"MB before", "MB in the editor", "MB after"};
    size_t count = 0;
    for ([[maybe_unused]] auto const iteration : state)
    {
        RunScript(state, script,
            [&](Journey&)
            {
                // Bytes in use within the heap plus those of blocks mapped on their own. Large
                // blocks are often mapped, so the first figure alone would miss them.
                auto const heap = mallinfo2();
                state.counters[names.at(count++)] = static_cast<double>(heap.uordblks + heap.hblkhd) / (1024 * 1024);
            });
    }
}

// One iteration only: count runs on across iterations, and a fourth measurement would make
// names.at throw.
BENCHMARK(TryOnEveryPart)->Unit(benchmark::kSecond)->Iterations(1);

}

}
