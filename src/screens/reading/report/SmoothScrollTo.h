#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Component.h"
#include "engine/tween/TweenGroup.h"

namespace Plumvine::Screens
{

// Moves the scroll view of its object towards a normalized position, which holds also while the view changes its size. A drag takes over.
class SmoothScrollTo final : public Component
{
public:
    void Play(float target, float seconds);
    void StopAnimation() { m_animation.Stop(); }

private:
    void OnDisabled() override { StopAnimation(); }

    TweenGroup m_animation{this};
};

}
