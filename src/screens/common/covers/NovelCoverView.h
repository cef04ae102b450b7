#pragma once

#include "engine/tasks/Task.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

struct NovelCoverViewParameter
{
};

UI_VIEW(NovelCoverView, NovelCoverViewParameter, "Screens/Common/NovelCoverView");

// The cover of an episode. The layout takes a width and a radius.
class NovelCoverView final : public UIBase
{
public:
    // A template goes before the address. Asking again for what it shows loads nothing.
    Task<> SetTextureAsync(int templateCoverId, std::string url, bool isAdult);
};

}
