#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/novels/ContentNovelModel.h"

#include <functional>

namespace Plumvine::Screens
{

using NovelList = List<Shared<ContentNovelModel>>;

// The page that starts at a cursor. The first page has cursor 0, and the source decides how long a page is.
using NovelPageSource = std::function<Task<Result<ContentNovelsModel>>(int64_t cursor)>;

}
