/*
 * Turns each kind of tween into a setter that is called with values between start and end. The
 * public functions choose the setter, Ease binds it to its target, and Play runs the tween with
 * that target as owner. Fades go through Fade, which derives both ends from a flag, and plain
 * float callbacks go through Report, which supplies an owner of its own.
 */
#include "core/Tweener.h"

#include "core/extensions/TaskUtility.h"
#include "engine/base/Log.h"
#include "engine/drawing/Graphic.h"
#include "engine/objects/SceneObject.h"
#include "engine/tween/Tween.h"

namespace Corvelle
{

namespace
{

template<class T, class Writer>
Task<> Play(Object* owner, Writer write, Easing const& easing, float duration, T start, T end, CancellationToken token)
{
    // The clamp holds back an easing that overshoots: a progress of -0.1 writes start and 1.1
    // writes end. End itself is written at 1, so rounding in Lerp cannot leave the last value
    // slightly off. The lambda copies what it uses because the steps run after this function has
    // returned.
    auto const step = [=](float progress) { write(progress >= 1 ? end : Lerp(start, end, Clamp01(progress))); };
    return TaskUtility::Quietly(Tween::Progress(duration, step, easing).Play(owner, std::move(token)));
}

template<class Target, class T>
Task<> Ease(
    Ref<Target> const& target, void (Target::*set)(T), Easing const& easing, float duration, T start, T end, CancellationToken token)
{
    if (!target)
        Log::Error("The target of a tween is missing or destroyed.");
    // The setter is bound to a raw pointer, so the target must also be the owner: the tween stops
    // when its owner is destroyed, before the pointer could be used again.
    return Play(target.Get(), std::bind_front(set, target.Get()), easing, duration, start, end, std::move(token));
}

template<class Target>
Task<> Fade(
    Ref<Target> const& target, void (Target::*set)(float), Easing const& easing, float duration, bool zeroToOne, CancellationToken token)
{
    // A missing target is no error for a fade. Returning here keeps it from the log entry in Ease.
    if (!target)
        return Task<>::Completed();
    // With zeroToOne the fade runs from 0 to 1, otherwise from 1 to 0. The present opacity plays
    // no part.
    auto const end = zeroToOne ? 1.0f : 0.0f;
    return Ease(target, set, easing, duration, 1 - end, end, std::move(token));
}

// The callback looks after the life of its own owner, so the tween needs one only for form's sake.
Task<> Report(Callback<float> onTween, Easing easing, float duration, float start, float end, CancellationToken token)
{
    // The coroutine frame holds the owner until the tween has ended. The easing and the callback
    // are taken by value for the same reason: a reference could dangle once the caller goes on.
    auto const owner = Make<Object>();
    co_await Play(owner.Get(), std::move(onTween), easing, duration, start, end, std::move(token));
}

}

Task<> Tweener::EaseFloatAsync(
    Easing const& easing, float current, float duration, float start, float end, Callback<float> onTween, CancellationToken token)
{
    // The comparison is exact. With current and end both 1 the callback is not called at all, not
    // even with the end value.
    if (current == end)
        return Task<>::Completed();
    return Report(std::move(onTween), easing, duration, start, end, std::move(token));
}

Task<> Tweener::EaseColorAsync(
    Ref<Graphic> const& target, Easing const& easing, float duration, Color start, Color end, CancellationToken token)
{
    // Checked here because Ease would log the missing target as an error.
    if (!target)
        return Task<>::Completed();
    return Ease(target, &Graphic::SetColour, easing, duration, start, end, std::move(token));
}

Task<> Tweener::EaseTintAsync(
    Ref<Graphic> const& target, Easing const& easing, float duration, Color start, Color end, CancellationToken token)
{
    if (!target)
        return Task<>::Completed();
    return Ease(target, &Graphic::SetTint, easing, duration, start, end, std::move(token));
}

Task<> Tweener::EaseAlphaAsync(Ref<Graphic> const& target, Easing const& easing, float duration, bool zeroToOne, CancellationToken token)
{
    return Fade(target, &Graphic::SetAlpha, easing, duration, zeroToOne, std::move(token));
}

Task<> Tweener::EaseAlphaAsync(
    Ref<SceneObject> const& target, Easing const& easing, float duration, bool zeroToOne, CancellationToken token)
{
    return Fade(target, &SceneObject::SetOpacity, easing, duration, zeroToOne, std::move(token));
}

Task<> Tweener::EasePositionAsync(
    Ref<SceneObject> const& target, Easing const& easing, float duration, Vec3 start, Vec3 end, CancellationToken token)
{
    // Unlike the colour and alpha tweens, the tweens of position and scale leave the check to
    // Ease, so a missing target is logged.
    return Ease(target, &SceneObject::SetWorldPosition, easing, duration, start, end, std::move(token));
}

Task<> Tweener::EaseLocalPositionAsync(
    Ref<SceneObject> const& target, Easing const& easing, float duration, Vec3 start, Vec3 end, CancellationToken token)
{
    return Ease(target, &SceneObject::SetLocalPosition, easing, duration, start, end, std::move(token));
}

Task<> Tweener::EaseAnchoredPositionAsync(
    Ref<SceneObject> const& target, Easing const& easing, float duration, Vec2 start, Vec2 end, CancellationToken token)
{
    return Ease(target, &SceneObject::SetAnchoredPosition, easing, duration, start, end, std::move(token));
}

Task<> Tweener::EaseScaleAsync(
    Ref<SceneObject> const& target, Easing const& easing, float duration, Vec2 start, Vec2 end, CancellationToken token)
{
    return Ease(target, &SceneObject::SetScale, easing, duration, start, end, std::move(token));
}

}
