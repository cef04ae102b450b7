#pragma once

#include "core/Shared.h"
#include "models/episodes/ContentEpisodeModel.h"
#include "models/novels/ContentNovelModel.h"
#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

// The viewer checks no licence: readers come to it through ContentNovelScreenSideEffectChannel.
struct ViewerScreenParameter
{
    Shared<ContentNovelModel> Novel;
    Shared<ContentEpisodeModel> Episode;
    bool PlayFromBeginning = false; // Whatever the record ids say.
    bool PlayContinue = false;
    int64_t RecordScriptId = 0; // With the order id, the line at which the reader stopped; both are 0 without one.
    int64_t RecordOrderId = 0;
};

UI_VIEW(ViewerScreen, ViewerScreenParameter, "Screens/Viewer/ViewerScreen");

}
