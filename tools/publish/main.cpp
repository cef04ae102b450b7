/*
 * Runs ContentFolder::Publish from the command line and prints the resulting catalog bundle by
 * bundle. Exits with 0 on success, 2 on wrong arguments and 1 on a caught exception.
 */
#include "engine/assets/ContentFolder.h"

#include <fmt/format.h>

#include <cstdio>

int main(int argc, char** argv)
{
    using namespace Trellis;

    // The count is tested first, so argv[1] is read only when present. A leading dash, as in
    // "--help", also ends in the usage text.
    if (argc < 2 || argc > 3 || argv[1][0] == '-')
    {
        fmt::print(stderr,
            "usage: plumvine-publish TARGET [CONTENT]\n\nWrites the catalog and the bundles of a content folder (the project's own by "
            "default) to TARGET.\n");
        return 2;
    }
    try
    {
        auto const catalog = ContentFolder::Publish(argc == 3 ? argv[2] : Paths::Content(), argv[1]);
        fmt::print("Content version {}\n", catalog.Version());
        for (auto const& bundle : catalog.Bundles())
            fmt::print("  {:<12}{:>5} assets{:>8} KiB\n", bundle.Name, bundle.Assets.size(), bundle.Size / 1024);
        return 0;
    }
    catch (std::exception const& error)
    {
        fmt::print(stderr, "plumvine-publish: {}\n", error.what());
        return 1;
    }
}
