#pragma once

#include "core/Namespaces.h"
#include "engine/storage/Paths.h"

namespace Corvelle
{

namespace FileUtility
{

// Makes the data folder when it is missing.
Path GetDataPath(std::string_view fileName);

// Removes the folder as well. A failure is logged.
void RemoveAllFiles(Path const&);

// These two throw when they fail.
void DirectoryCopy(Path const& source, Path const& destination, bool copySubDirs);
void ChangeFileName(Path const& previous, Path const& next);

}

}
