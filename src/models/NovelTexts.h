#pragma once

#include "core/Namespaces.h"

#include <string>

namespace Plumvine
{

// Wording that readers' and authors' novels share.
namespace NovelTexts
{

std::string WithPublisher(std::string const& nickname, std::string const& publisher);
std::string EpisodeCount(int count, int freeCount);
std::string WithCompletion(bool isCompleted, std::string const& text);

}

}
