#pragma once

#include "core/Namespaces.h"
#include "engine/base/Color.h"
#include "engine/base/Geometry.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"
#include "engine/tween/Easing.h"

namespace Trellis
{
class Graphic;
class SceneObject;
}

namespace Corvelle
{

// Tweens of one value that never leave the range from start to end. Their tasks always succeed: a cancelled tween, or one whose target
// is destroyed, stops where it is, and a failure is logged.
namespace Tweener
{

// Runs from start to end, unless current already is the end.
Task<> EaseFloatAsync(
    Easing const&, float current, float duration, float start, float end, Callback<float> onTween, CancellationToken = {});

// The property is named by its getter and its setter.
template<class T, class Getter, class Setter>
Task<> EasePropertyAsync(Ref<T> const& target, Getter get, Setter set, Easing const& easing, float duration, float start, float end,
    CancellationToken token = {})
{
    if (!target)
        return Task<>::Completed();
    Callback<float> const write(target.Get(), std::bind_front(set, target.Get()));
    return EaseFloatAsync(easing, std::invoke(get, *target), duration, start, end, write, std::move(token));
}

Task<> EaseColorAsync(Ref<Graphic> const& target, Easing const&, float duration, Color start, Color end, CancellationToken = {});
Task<> EaseAlphaAsync(Ref<Graphic> const& target, Easing const&, float duration, bool zeroToOne, CancellationToken = {});

// The colour that multiplies the graphic's own.
Task<> EaseTintAsync(Ref<Graphic> const& target, Easing const&, float duration, Color start, Color end, CancellationToken = {});

// Fades the object and all below it as one group.
Task<> EaseAlphaAsync(Ref<SceneObject> const& target, Easing const&, float duration, bool zeroToOne, CancellationToken = {});

Task<> EasePositionAsync(Ref<SceneObject> const& target, Easing const&, float duration, Vec3 start, Vec3 end, CancellationToken = {});
Task<> EaseLocalPositionAsync(Ref<SceneObject> const& target, Easing const&, float duration, Vec3 start, Vec3 end, CancellationToken = {});
Task<> EaseAnchoredPositionAsync(
    Ref<SceneObject> const& target, Easing const&, float duration, Vec2 start, Vec2 end, CancellationToken = {});
Task<> EaseScaleAsync(Ref<SceneObject> const& target, Easing const&, float duration, Vec2 start, Vec2 end, CancellationToken = {});

}

}
