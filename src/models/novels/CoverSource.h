#pragma once

#include "foundation/enums/EpisodeEnums.h"

#include <string>

namespace Plumvine
{

struct CoverSource
{
    static constexpr int NOT_VERIFY_COVER_ID = 100;

    ImageSourceType Type = ImageSourceType::None;
    int TemplateId = 0;
    std::string Url;
    bool IsAdultContent = false;

    static CoverSource EMPTY() { return {}; }

    // What an account without a verified identity sees in place of an adult cover.
    static CoverSource NOT_VERIFY_COVER() { return {ImageSourceType::Template, NOT_VERIFY_COVER_ID, "", true}; }

    bool operator==(CoverSource const&) const = default;
};

}
