#pragma once

#include "engine/storage/Paths.h"
#include "engine/tasks/Task.h"

#include <optional>
#include <string>
#include <vector>

namespace Trellis
{

struct FileType
{
    std::string Name; // As the user reads it.
    std::vector<std::string> Extensions; // In lower case, without the dot.
};

// The desktop's own dialog for choosing a file, through its portal on the session bus.
namespace FileDialog
{

struct Request
{
    std::string Title;
    FileType Type;
    std::optional<std::string> NameToSave; // Without one, the dialog asks for a file to open.
};

struct Answer
{
    bool WasShown = false; // False without a window, a session bus or a portal.
    std::optional<Path> File;
};

// Cancelling closes the dialog.
Task<Answer> ShowAsync(Request, CancellationToken = {});

}

}
