#include "ui/controls/lists/PullToRefreshGizmoComponent.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(PullToRefreshGizmoComponent);

void PullToRefreshGizmoComponent::SetShown(bool isShown)
{
    PullIndicator::SetShown(isShown);
    m_circleIcon->SetRotation(0);
}

void PullToRefreshGizmoComponent::OnPull(double power)
{
    PullIndicator::OnPull(power);
    auto const& start = power < 0 ? m_initialBottom : m_initialTop;
    auto const& target = power < 0 ? m_targetBottom : m_targetTop;
    auto const pull = Clamp01(static_cast<float>(std::abs(power)));
    m_disc->SetWorldPosition(Lerp(start->WorldPosition(), target->WorldPosition(), 2 - 2 / (pull + 1)));
}

void PullToRefreshGizmoComponent::Update()
{
    m_circleIcon->SetRotation(std::fmod(m_circleIcon->Rotation() - Time::UnscaledDelta() * m_rotateDegreesPerSec, 360.0f));
}

}
