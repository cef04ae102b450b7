#include "screens/reading/report/SmoothScrollTo.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/lists/ScrollView.h"
#include "engine/objects/SceneObject.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(SmoothScrollTo);

void SmoothScrollTo::Play(float target, float seconds)
{
    auto const view = Node().Find<ScrollView>();
    auto const scroll = [this, view](float position)
    {
        if (view->IsDragging())
            StopAnimation();
        else
            view->SetNormalizedPosition(position);
    };
    StopAnimation();
    Run(m_animation.Play(
        Tween::Value(static_cast<float>(view->NormalizedPosition()), target, seconds, scroll, EasingFunctionType::CubicOut)));
}

}
