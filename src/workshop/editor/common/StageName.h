#pragma once

#include "ui/UIService.h"

namespace Plumvine::Workshop
{

// What a background, a piece of music, a motion and the like are called. Content may be newer than the app's texts: then it has no name.
inline std::string StageName(std::string_view key)
{
    auto name = UIService::GetString(key);
    return name == key ? std::string() : name;
}

}
