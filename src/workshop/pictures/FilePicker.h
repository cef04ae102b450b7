#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Object.h"
#include "engine/platform/FileDialog.h"

namespace Corvelle::UI
{
class UIService;
}

// Asks the author for a file: in the desktop's dialog, or else in a popup that takes a path. In a journey, "pick FILE" answers.
namespace Plumvine::Workshop::FilePicker
{

// False after a notice that leads to the system's settings. The two below begin with it.
Task<bool> RequestPermissionAsync(Ref<UIService>, CancellationToken);

// Nothing when the author cancels. The file may be of any kind and size all the same.
Task<std::optional<Path>> OpenAsync(Ref<UIService>, FileType, CancellationToken);

// The caller writes the file. If there is one already, the author has agreed to replace it.
Task<std::optional<Path>> SaveAsync(Ref<UIService>, FileType, std::string suggestedName, CancellationToken);

}
