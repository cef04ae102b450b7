#pragma once

#include "core/List.h"
#include "engine/format/DateTime.h"

#include <cstdint>
#include <string>

namespace Plumvine
{

// A picture that an author has uploaded for an episode.
struct IllustrationModel
{
    int64_t Id = 0;
    std::string Url;
    DateTimeOffset UpdatedAt;

    bool operator==(IllustrationModel const&) const = default;
};

struct IllustrationsModel
{
    int64_t EpisodeId = 0;
    int64_t NovelId = 0;
    List<IllustrationModel> Illustrations;

    bool operator==(IllustrationsModel const&) const = default;
};

}
