/*
 * Runs a tween by asking its subclass for a writer and feeding that the eased progress. The
 * writers share one builder, which interpolates between two ends and calls a setter on the
 * subject.
 */
#include "player/tweens/Tweens.h"

#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "engine/tween/Tween.h"

#include <cmath>

namespace Plumvine::Episode
{

TRELLIS_COMPONENT(PropertyTween);
TRELLIS_COMPONENT(VectorTween);
TRELLIS_COMPONENT(RectTransformTween);
TRELLIS_COMPONENT(ColorTween);
TRELLIS_COMPONENT(CutOffTween);
TRELLIS_COMPONENT(TypeWriterTween);

namespace
{

template<class Subject, class Value, class Set>
std::function<void(float)> Between(Ref<Subject> subject, Value from, Value to, Set set)
{
    // An empty writer makes RunTweenAsync end at once, which is how a target without the needed
    // component is skipped.
    if (!subject)
        return nullptr;
    return [=](float progress)
    {
        // The subject may go while the tween runs, so each step tests it. At a progress of 1 the
        // end value is written itself, which keeps rounding out of the final state.
        if (subject)
            std::invoke(set, *subject, progress == 1 ? to : Lerp(from, to, progress));
    };
}

auto SetterOf(TweenType type)
{
    return [type](SceneObject& node, Vec2 value) { SetValueOf(node, type, value); };
}

}

Task<> PropertyTween::RunTweenAsync(float duration, CancellationToken token)
{
    // A run cancelled during the factory's wait stops here, before it writes anything.
    token.ThrowIfCancelled();
    auto const target = Target();
    if (auto write = target ? WriterFor(target) : nullptr)
        co_await Tween::Progress(duration, std::move(write), m_curve).Play(this, token);
}

PropertyTween::Writer VectorTween::WriterFor(Ref<SceneObject> const& target) const
{
    return Between(target, m_bottom, m_peek, SetterOf(m_tweenType));
}

PropertyTween::Writer RectTransformTween::WriterFor(Ref<SceneObject> const& target) const
{
    // Both ends are read once, so moving the two parts later does not bend a running tween.
    return Between(target, ValueOf(*Part(m_bottom), m_tweenType), ValueOf(*Part(m_peek), m_tweenType), SetterOf(m_tweenType));
}

PropertyTween::Writer ColorTween::WriterFor(Ref<SceneObject> const& target) const
{
    return Between(target->Find<Graphic>(), m_bottom, m_peek, &Graphic::SetColour);
}

PropertyTween::Writer CutOffTween::WriterFor(Ref<SceneObject> const& target) const
{
    return Between(target->Find<Image>(), m_bottom, m_peek, &Image::SetFillAmount);
}

PropertyTween::Writer TypeWriterTween::WriterFor(Ref<SceneObject> const& target) const
{
    // The text is copied, so a later SetText does not touch a running tween. Progress counts
    // UTF-16 units, rounded to the nearest: 0.26 of a 10-unit text is 2.6 and shows 3. The floor
    // of 0 catches a curve that dips below its start.
    auto const reveal = [text = m_tweenText](Text& label, float units)
    { label.SetText(Utf16Prefix(text, std::max(0, static_cast<int>(std::lround(units))))); };
    return Between(target->Find<Text>(), 0.0f, static_cast<float>(Utf16Length(m_tweenText)), reveal);
}

}
