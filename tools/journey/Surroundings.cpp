/*
 * Registers commands whose handlers read their arguments from the Step and then act on the
 * platform, the frame clock or the Journey. The handlers for screen, keyboard, pause, layout and
 * closing step one frame at their end, so that the next step of the script meets an app that has
 * had a frame to respond.
 */
#include "engine/drawing/Image.h"
#include "engine/layout/Canvas.h"
#include "engine/layout/Instantiate.h"
#include "engine/layout/StyleSheet.h"
#include "engine/platform/Platform.h"
#include "engine/tasks/Frame.h"
#include "tools/journey/Journey.h"

// The commands for time, pictures and the device.
namespace Trellis::Journeys
{

namespace
{

void TakePicture(Journey& journey, Step& step)
{
    auto const name = step.Text();
    // With "now" the picture shows a movement halfway; without it the wait comes first.
    if (!step.Accept("now"))
        journey.WaitUntilStill();
    journey.TakePicture(name);
}

void SetScreen(Journey& journey, Step& step)
{
    constexpr float longestSide = 8192;
    auto const width = step.Number();
    auto const height = step.Number();
    // Checked before the casts to int, which drop fractions: 1.5 becomes 1, but 0.5 is refused and
    // cannot become 0.
    if (std::min(width, height) < 1 || std::max(width, height) > longestSide)
        throw std::runtime_error(fmt::format("a side of the screen has 1 to {} pixels", longestSide));
    Platform::Get().SetScreenSize({static_cast<int>(width), static_cast<int>(height)});
    journey.StepFrame();
}

void SetKeyboard(Journey& journey, Step& step)
{
    Platform::Get().SetSoftKeyboardHeight(step.Number());
    journey.StepFrame();
}

void SetPaused(Journey& journey, bool isPaused)
{
    // Both directions use this order, so on resuming the focus is back before the pause ends.
    Platform::Get().SetFocus(!isPaused);
    Platform::Get().SetPaused(isPaused);
    journey.StepFrame();
}

void ShowLayout(Journey& journey, Step& step)
{
    auto const canvas = SceneObject::Create("Shown layout");
    canvas->Add<Canvas>();
    canvas->Add<Image>()->SetColour(StyleSheet::Colour("ground"));
    // Switches the new layout on explicitly, so it shows even if it comes out inactive.
    Instantiate(step.Text(), canvas.Get())->SetActive(true);
    journey.StepFrame();
}

void CloseWindow(Journey& journey, Step& step)
{
    if (!step.Accept("now"))
        journey.WaitUntilStill();
    Platform::Get().Close();
    journey.StepFrame();
}

// "leap" hands its whole length to a single frame, while "seconds" leaves the passing of time to
// the journey. "include" adds the ending itself: login means login.steps in the folder of the
// journeys.
RegisterCommand const commands[] = {
    {"seconds", [](Journey& journey, Step& step) { journey.PassSeconds(step.Number()); }},
    {"leap", [](Journey&, Step& step) { Frame::Step(step.Number()); }},
    {"picture", TakePicture},
    {"screen", SetScreen},
    {"keyboard", SetKeyboard},
    {"close", CloseWindow},
    {"pause", [](Journey& journey, Step&) { SetPaused(journey, true); }},
    {"resume", [](Journey& journey, Step&) { SetPaused(journey, false); }},
    {"show", ShowLayout},
    {"include", [](Journey& journey, Step& step) { journey.Include(Journey::Folder() / (step.Text() + ".steps")); }},
};

}

}
