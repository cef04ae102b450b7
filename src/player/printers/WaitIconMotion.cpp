#include "player/printers/WaitIconMotion.h"

#include "engine/drawing/Graphic.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Frame.h"

#include <cmath>
#include <numbers>

namespace Plumvine::Episode
{

TRELLIS_COMPONENT(WaitIconMotion);

namespace
{

constexpr float periodSeconds = 0.8f;

}

void WaitIconMotion::OnCreated()
{
    m_rest = Node().AnchoredPosition();
}

void WaitIconMotion::Update()
{
    m_elapsed = IsSeen() ? std::fmod(m_elapsed + Time::Delta(), periodSeconds) : 0;
    auto const dip = (1 - std::cos(2 * std::numbers::pi_v<float> * m_elapsed / periodSeconds)) / 2;
    Node().SetAnchoredPosition(m_rest - Vec2{0, m_distance * dip});
}

// Printers and their variants are hidden by opacity, and a move that nobody sees would still ask for a new drawing.
bool WaitIconMotion::IsSeen() const
{
    for (auto const* node = &Node(); node; node = node->Parent())
    {
        if (node->Opacity() == 0)
            return false;
    }
    return Node().Find<Graphic>()->Colour().A > 0;
}

}
