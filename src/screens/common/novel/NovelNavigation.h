#pragma once

#include "core/Shared.h"
#include "models/novels/ContentNovelModel.h"

namespace Plumvine::Screens
{

// Opens the novel's page; does nothing for a missing or empty novel.
void MoveToNovelInfoScreen(Shared<ContentNovelModel> const&);

}
