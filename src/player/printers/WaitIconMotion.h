#pragma once

#include "core/Namespaces.h"
#include "engine/base/Describe.h"
#include "engine/base/Geometry.h"
#include "engine/objects/Component.h"

namespace Plumvine::Episode
{

// Lets the icon that asks for a tap dip and rise for as long as it can be seen.
class WaitIconMotion final : public Component
{
    void OnCreated() override;
    void Update() override;

    bool IsSeen() const;

    float m_distance = 8;

    Vec2 m_rest;
    float m_elapsed = 0;

    TRELLIS_DESCRIBE(WaitIconMotion, m_distance)
};

}
