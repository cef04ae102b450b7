#pragma once

#include "core/Namespaces.h"
#include "engine/base/Geometry.h"

#include <cstdint>
#include <span>
#include <vector>

namespace Plumvine::Episode
{

struct ScriptPlayerConfiguration;

// Remembers the spot that the script gave each character, and works out where those on stage stand so that none overlaps another.
class CharacterLayout
{
public:
    struct Place
    {
        int64_t Id = 0;
        Vec3 Spot; // Z is the depth.
        float ShownX = 0;
    };

    // The centre for a character that has had no spot yet. The reference ends with the next call.
    Vec3& SpotOf(int64_t id);

    // From left to right.
    std::vector<Place> Arrange(std::span<int64_t const> onStage, ScriptPlayerConfiguration const&) const;

private:
    std::vector<Place> m_places;
};

}
