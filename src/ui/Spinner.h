#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/base/Describe.h"

namespace Corvelle::UI
{

// Turns a wheel in steps, at most one a frame.
class Spinner final : public CorvelleBehaviour
{
private:
    void Update() override;

    OptionalRef<SceneObject> m_transform; // Its own object unless the layout names another.
    float m_degreesPerTick = -30;
    float m_interval = 0.05f;
    float m_tick = 0;

    TRELLIS_DESCRIBE(Spinner, m_transform, m_degreesPerTick, m_interval);
};

}
