/*
 * Gives the novel page its parameter, the novel to open, and its view path.
 */
#pragma once

#include "core/Shared.h"
#include "models/novels/ContentNovelModel.h"
#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct ContentNovelScreenParameter
{
    Shared<ContentNovelModel> Novel;
};

UI_VIEW(ContentNovelScreen, ContentNovelScreenParameter, "Screens/Content/ContentNovelScreen");

}
