#pragma once

#include "core/Namespaces.h"
#include "engine/lists/PullToRefresh.h"
#include "engine/objects/SceneObject.h"

namespace Corvelle::UI
{

// The disc that a pull brings in from an edge of a list, and that spins until the refresh is over. Its own object covers the list.
class PullToRefreshGizmoComponent final : public PullIndicator
{
public:
    void SetShown(bool) override;
    void OnPull(double power) override;

private:
    void Update() override;

    Ref<SceneObject> m_disc;
    Ref<SceneObject> m_circleIcon;
    Ref<SceneObject> m_initialTop;
    Ref<SceneObject> m_targetTop;
    Ref<SceneObject> m_initialBottom;
    Ref<SceneObject> m_targetBottom;
    float m_rotateDegreesPerSec = -200; // Positive is clockwise.

    TRELLIS_DESCRIBE(PullToRefreshGizmoComponent, m_disc, m_circleIcon, m_initialTop, m_targetTop, m_initialBottom, m_targetBottom,
        m_rotateDegreesPerSec);
};

}
