#pragma once

#include "core/Namespaces.h"
#include "engine/base/Geometry.h"

#include <cstdint>
#include <span>
#include <vector>

namespace Plumvine::Episode
{

struct ScriptPlayerConfiguration;

// Remembers the spot and the scale that the script gave each character, and works out where those on stage stand so that none overlaps
// another.
class CharacterLayout
{
public:
    struct Place
    {
        int64_t Id = 0;
        Vec3 Spot; // Z is the depth.
        float ShownX = 0;
        Vec3 Scale{1, 1, 1};
    };

    // The centre and the normal scale for a character that has had none yet. A reference ends with the next call.
    Vec3& SpotOf(int64_t id) { return PlaceOf(id).Spot; }
    Vec3& ScaleOf(int64_t id) { return PlaceOf(id).Scale; }

    // From left to right.
    std::vector<Place> Arrange(std::span<int64_t const> onStage, ScriptPlayerConfiguration const&) const;

private:
    Place& PlaceOf(int64_t id);

    std::vector<Place> m_places;
};

}
