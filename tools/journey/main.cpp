/*
 * Runs the journey, or draws the layout, that the command line names. The exit code tells the
 * outcome: 0 when the run ended without an exception, 1 after one, with its message on stderr, and
 * 2 for arguments that do not fit.
 */
#include "engine/layout/Instantiate.h"
#include "engine/storage/Files.h"
#include "tools/journey/Journey.h"

#include <fmt/format.h>

#include <cstdlib>

using namespace Trellis;
using Journeys::Journey;

namespace
{

Path JourneyFile(Path const& name)
{
    // A name with the ending is a path as it stands; otherwise login becomes login.journey in the
    // folder of the journeys.
    return name.extension() == ".journey" ? name : Journey::Folder() / (name.string() + ".journey");
}

void Capture(Path const& name, Path const& pictureFolder)
{
    // A journey goes before a layout of the same name. For a layout a script of three lines is
    // made up, and its picture takes the last part of the path: ui/Popup gives Popup.
    if (Files::Exists(JourneyFile(name)))
        Journey::RunFile(JourneyFile(name), pictureFolder);
    else if (LayoutExists(name.string()))
        Journey::RunText(name, fmt::format("gallery empty\nshow {}\npicture {}", name.string(), name.filename().string()), pictureFolder);
    else
        throw std::runtime_error(fmt::format("{} is neither a journey in {} nor a layout", name.string(), Journey::Folder().string()));
}

}

int main(int argc, char** argv)
{
    // The count is tested first, because argv[1] may be null without it.
    if (argc < 2 || argc > 3 || argv[1][0] == '-')
    {
        fmt::print(stderr,
            "Usage: plumvine-capture NAME [OUT]\n"
            "Runs the journey NAME, or draws the layout with that path, and writes the pictures into the folder OUT.\n");
        return 2;
    }

    // Has to be set before SDL opens its audio; the dummy driver needs no sound device. The 1
    // replaces a value from the caller's environment.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    try
    {
        Path const name = argv[1];
        auto const pictureFolder = argc == 3 ? Path(argv[2]) : Paths::Project() / "captures";
        Capture(name, pictureFolder);
        fmt::print("The pictures are in {}\n", pictureFolder.string());
        return 0;
    }
    catch (std::exception const& error)
    {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
