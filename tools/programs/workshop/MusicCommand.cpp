#include "core/App.h"
#include "core/SoundMgr.h"
#include "tools/journey/Journey.h"

namespace Plumvine
{

using namespace Journeys;

namespace
{

// "music on" and "music off" expect that the background music plays, or does not.
void ExpectMusic(Journey& journey, Step& step)
{
    auto const shouldPlay = step.Accept("on");
    if (!shouldPlay && !step.Accept("off"))
        throw std::runtime_error("music is on or off");
    journey.Settle();
    if (App::Get<SoundMgr>()->Source().IsPlaying() != shouldPlay)
        throw std::runtime_error(shouldPlay ? "no music plays" : "music plays");
}

RegisterCommand const music("music", ExpectMusic);

}

}
