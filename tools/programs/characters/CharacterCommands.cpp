/*
 * Journey commands that check how a character figure looks and that fill a character library. The
 * figure checks read the figure on view through FigureOnView and compare it as text, one line per
 * part and colour, or as pixels, through RequireAlike. The "figure" and "sight" commands each keep
 * a remembered state in a file of the journey's scratch folder, so remember has to run before
 * unchanged. A check that fails throws, and the exception carries the reason.
 */
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/RawImage.h"
#include "engine/drawing/Texture.h"
#include "engine/host/Application.h"
#include "engine/storage/Files.h"
#include "player/characters/CorvelleSkeletonAnimation.h"
#include "tools/journey/Target.h"
#include "tools/programs/AppProgram.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"
#include "workshop/characters/figure/CharacterUtility.h"
#include "workshop/characters/figure/CharacterView.h"

#include <set>

// docs/characters.md lists these commands.
namespace Plumvine::Workshop
{

using namespace Journeys;

namespace
{

void Require(bool holds, std::string const& failure)
{
    if (!holds)
        throw std::runtime_error(failure);
}

Spine::CorvelleSkeletonAnimation& FigureOnView()
{
    auto const view = UIService::Instance()->CurrentScene()->Node().FindDown<CharacterView>();
    // The tests run from left to right, so a missing view is caught before its character is asked
    // for.
    Require(view && view->Character()->HasRig() && view->Character()->Node().IsActiveInHierarchy(), "the screen shows no figure");
    return *view->Character();
}

// One line for each part and each colour that it has.
std::string LookOfFigure()
{
    // The set sorts the lines and drops repeats, so two looks compare equal whatever the order of
    // the slots.
    std::set<std::string> lines;
    for (auto& slot : FigureOnView().GetSkeleton()->Slots())
    {
        for (auto const& attachment : slot.Skin())
            lines.insert(fmt::format("{} {}\n", attachment.Source->Name, attachment.Dye.ToHexRgba()));
    }
    std::string look;
    for (auto const& line : lines)
        look += line;
    return look;
}

// Breathing, and the encoding of an uploaded picture, move few pixels by much; another part or colour moves many.
void RequireAlike(Bitmap const& first, Bitmap const& second)
{
    constexpr int noticeable = 24;
    constexpr double allowedShare = 0.02;

    Require(first.Size() == second.Size(), "the pictures differ in size");
    size_t differences = 0;
    // A value counts only when it is more than 24 off: 100 against 124 does not count, 100 against
    // 125 does. Of 1000 values, 19 such differences are a share of 0.019 and pass; 20 reach 0.02
    // and fail.
    for (size_t index = 0; index < first.Pixels().size(); ++index)
        differences += std::abs(static_cast<int>(first.Pixels()[index]) - static_cast<int>(second.Pixels()[index])) > noticeable;
    auto const share = static_cast<double>(differences) / static_cast<double>(first.Pixels().size());
    Require(share < allowedShare, fmt::format("the pictures differ in {:.1f} % of their values", share * 100));
}

// It leaves the figure in the still pose of portraits.
void RequirePortraitIn(Target const& target)
{
    // No match and several matches both end as a null image, which the check below refuses.
    auto const found = target.FindShown();
    auto const image = found.size() == 1 ? found.front()->FindDown<RawImage>() : nullptr;
    Require(image && image->GetTexture(), "the target is not one portrait");

    auto& figure = FigureOnView();
    // The portrait to compare with is generated from this same figure, so the pose has to be set
    // first.
    figure.PlayAnimation(Spine::Const::Animation::ICON_MOTION_NAME, Spine::Const::Animation::ICON_FACIAL_NAME);
    RequireAlike(image->GetTexture()->ReadPixels(), CharacterUtility::GeneratePortraitTexture(figure, {}, 0.5f)->ReadPixels());
}

void CheckFigure(Journey& journey, Step& step)
{
    journey.Settle();
    journey.StepFrame();
    auto const file = journey.ScratchFolder() / "figure.txt";
    auto const look = LookOfFigure();
    // The text may be any part of the look, so a part's name without its colour is enough for
    // wears, and also enough to make lacks fail.
    if (step.Accept("wears"))
        Require(look.find(step.Text()) != std::string::npos, "the figure wears\n" + look);
    else if (step.Accept("lacks"))
        Require(look.find(step.Text()) == std::string::npos, "the figure wears\n" + look);
    else if (step.Accept("remember"))
        Files::WriteText(file, look);
    else if (step.Accept("unchanged"))
        Require(Files::ReadText(file) == look, "the figure wore\n" + Files::ReadText(file) + "and wears\n" + look);
    else if (step.Accept("portrayed"))
        RequirePortraitIn(Target(step));
    else
        throw std::runtime_error("the figure knows wears, lacks, remember, unchanged and portrayed");
}

void CheckSight(Journey& journey, Step& step)
{
    journey.WaitUntilStill();
    auto const file = journey.ScratchFolder() / "sight.png";
    if (step.Accept("remember"))
        Application::CapturePng(file);
    else if (step.Accept("unchanged"))
        RequireAlike(Bitmap::Decode(Files::Read(file)).value_or(Bitmap()), Application::Capture());
    else
        throw std::runtime_error("the sight knows remember and unchanged");
}

// Copies so many characters of the other sample novels to the library of the first novel's author.
void ShareCharacters(Journey& journey, Step& step)
{
    constexpr int64_t idOffset = 80000;
    auto& server = journey.ProgramAs<AppProgram>().Local().RunningServer();
    auto const state = server.Snapshot();
    auto count = static_cast<int>(step.Number());
    for (auto character : state["characters"])
    {
        // The novel is tested first, so characters of novel 1 do not use up the count. A count of
        // 2 copies the first two others and skips the rest.
        if (character["novelId"] == 1 || count-- <= 0)
            continue;
        // Character 12 is copied to 80012, and the original stays as it is.
        auto const id = character["id"].get<int64_t>() + idOffset;
        character.update({{"id", id}, {"userId", state["novels"]["1"]["userId"]}, {"novelId", 0}});
        server.Set(fmt::format("/characters/{}", id), character);
    }
}

RegisterCommand const commands[] = {
    {"shared-characters", ShareCharacters},
    {"figure", CheckFigure},
    {"sight", CheckSight},
};

}

}
