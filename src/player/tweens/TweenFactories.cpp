/*
 * Turns frame counts into waits, then runs the tweens below a factory side by side. Timed
 * factories differ only in the wait that their constructor picks. The type-writer factory takes
 * its duration from the text, so SetText has to come before Create.
 */
#include "player/tweens/TweenFactories.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Combinators.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "player/tweens/Tweens.h"

#include <cmath>

namespace Plumvine::Episode
{

TRELLIS_COMPONENT(TimedTweenFactory);
TRELLIS_COMPONENT(VectorTweenFactory);
TRELLIS_COMPONENT(RectTransformTweenFactory);
TRELLIS_COMPONENT(ColorTweenFactory);
TRELLIS_COMPONENT(CutOffTweenFactory);
TRELLIS_COMPONENT(TypeWriterTweenFactory);

namespace
{

constexpr float framesPerSecond = 60;
constexpr float secondsPerCharacter = 0.1f;

float SecondsOf(int frames)
{
    return static_cast<float>(frames) / framesPerSecond;
}

float TypingSeconds(std::string_view text)
{
    return static_cast<float>(Utf16Length(text)) * secondsPerCharacter;
}

// Cuts the wait down to whole milliseconds: 50 frames are 0.8333 seconds and wait 0.833.
Task<> WaitWholeMilliseconds(float seconds, CancellationToken token)
{
    return Delay(std::trunc(seconds * 1000) / 1000.0, std::move(token));
}

Task<> WaitUnscaled(float seconds, CancellationToken token)
{
    return DelayUnscaled(seconds, std::move(token), FramePoint::AfterUpdates);
}

Task<> RunTweensOf(SceneObject const& factory, float duration, CancellationToken const& token)
{
    std::vector<Task<>> runs;
    for (auto const& tween : factory.FindAllDown<PropertyTween>())
        runs.push_back(tween->RunTweenAsync(duration, token));
    return WhenAll(std::move(runs));
}

}

Task<> TimedTweenFactory::Create(CancellationToken token)
{
    // The end frame counts from the same start as the delay. With a delay of 30 and an end of 90,
    // the tweens wait 0.5 seconds and run for 1. An optional delay moves both ends and leaves the
    // duration alone.
    co_await m_wait(m_optionalDelay + SecondsOf(m_delayFrameRate), token);
    co_await RunTweensOf(Node(), SecondsOf(m_endFrameRate - m_delayFrameRate), token);
}

void TimedTweenFactory::AddDelay(std::string_view text)
{
    // Replaces the former delay instead of adding to it, so setting the titles again does not pile
    // up. An empty text gives 0.
    if (m_addDelayFrame)
        m_optionalDelay = TypingSeconds(text);
}

VectorTweenFactory::VectorTweenFactory()
    : TimedTweenFactory(WaitWholeMilliseconds)
{
}

RectTransformTweenFactory::RectTransformTweenFactory()
    : TimedTweenFactory(WaitUnscaled)
{
}

ColorTweenFactory::ColorTweenFactory()
    : TimedTweenFactory(WaitUnscaled)
{
}

CutOffTweenFactory::CutOffTweenFactory()
    : TimedTweenFactory(WaitWholeMilliseconds)
{
}

Task<> TypeWriterTweenFactory::Create(CancellationToken token)
{
    co_await WaitUnscaled(SecondsOf(m_delayFrameRate), token);
    co_await RunTweensOf(Node(), m_duration, token);
}

bool TypeWriterTweenFactory::SetText(Text const& label, std::string_view text)
{
    for (auto const& tween : Node().FindAllDown<TypeWriterTween>())
    {
        // Tweens are matched by the object they write to, and the first match takes the text.
        if (tween->Target().Get() != &label.Node())
            continue;
        tween->SetText(text);
        // Ten UTF-16 units give 1 second.
        m_duration = TypingSeconds(text);
        return true;
    }
    return false;
}

}
