/*
 * Runs the gallery with a temporary user folder, which is set before the application is built and
 * outlives it. An argument opens that page after the index. An exception prints its message and
 * gives exit code 1.
 */
#include "engine/host/Application.h"
#include "engine/storage/TemporaryFolder.h"
#include "tools/gallery/Gallery.h"

#include <fmt/format.h>

using namespace Plumvine;

// plumvine-gallery [PAGE]
int main(int argc, char** argv)
{
    try
    {
        TemporaryFolder const userFolder;
        Paths::SetUserFolder(userFolder.Root());

        Application application("Plumvine gallery");
        auto const gallery = Make<Gallery>();
        gallery->ShowIndex();
        if (argc > 1)
            gallery->ShowPage(argv[1]);
        application.Run();
        return 0;
    }
    catch (std::exception const& error)
    {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
