#pragma once

#include "engine/storage/Paths.h"
#include "foundation/settings/ServerConfiguration.h"

#include <stdexcept>
#include <string>

namespace Plumvine
{

// Its message names the file and what is wrong with it, and never quotes a value.
class ConfigurationError : public std::runtime_error
{
public:
    using runtime_error::runtime_error;
};

struct BuildConstants
{
    std::string CatalogVersion = "1.0.5";
    int BuildNumber = 62;
    std::string BuildConfiguration = "prod";

    TRELLIS_DESCRIBE(BuildConstants, CatalogVersion, BuildNumber, BuildConfiguration)
};

// All that differs between two installations of the app. It holds secrets, so it lives in a file outside the sources, as
// docs/configuration.md describes.
struct BuildConfiguration
{
    ServerConfiguration Server;
    BuildConstants Constants;
    std::string ContentSource; // A folder or an address for AssetDelivery::SetSource. Without one, content is read in place.

    // The file that an option names, else the one in PLUMVINE_CONFIGURATION, else the one in the user's configuration folder.
    static Path Locate(Path const& fromOption = {});

    // Throws ConfigurationError.
    static BuildConfiguration Read(Path const&);

    // The file is readable by its owner alone. Throws FileError.
    void Write(Path const&) const;

    TRELLIS_DESCRIBE(BuildConfiguration, Server, Constants, ContentSource)
};

}
