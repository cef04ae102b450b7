#include "engine/controls/InputField.h"
#include "engine/storage/Paths.h"
#include "tools/journey/Journey.h"
#include "tools/programs/workshop/PathField.h"

namespace Plumvine::Workshop
{

using namespace Journeys;

namespace
{

// "pick FILE" answers the question for a file. The path counts from the project; "scratch/NAME" is a file of this run alone.
void Pick(Journey& journey, Step& step)
{
    auto const name = step.Text();
    auto const file = (name.starts_with("scratch/") ? journey.ScratchFolder().parent_path() : Paths::Project()) / name;
    create_directories(journey.ScratchFolder());
    journey.WaitUntil([] { return !!PathField(); }, "the app asks for no file");
    auto const field = PathField();
    field->SetText(file.string());
    field->Submitted(field->GetText());
    journey.StepFrame();
}

RegisterCommand const pick("pick", Pick);

}

}
