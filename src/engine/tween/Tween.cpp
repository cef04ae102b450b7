/*
 * Builds a timeline of tracks and plays it frame by frame. The building methods place tracks by
 * two marks, the end of the whole and the start of the last piece. Play runs a copy, in which
 * Sample writes the tracks that are due and marks those that have ended.
 */
#include "engine/tween/Tween.h"

#include "engine/tasks/Frame.h"

namespace Trellis
{

namespace
{

void ThrowIfStopped(Ref<Object> const& owner, CancellationToken const& token)
{
    if (!owner || token.IsCancelled())
        throw OperationCanceled();
}

}

Tween Tween::Progress(float seconds, std::function<void(float)> write, Easing easing)
{
    Tween tween;
    tween.m_duration = std::max(0.0f, seconds);
    tween.m_tracks.push_back({0, tween.m_duration, std::move(easing), std::move(write)});
    return tween;
}

Tween& Tween::Then(Tween other)
{
    return Insert(std::move(other), m_duration);
}

Tween& Tween::With(Tween other)
{
    return Insert(std::move(other), m_lastStart);
}

Tween& Tween::Wait(float seconds)
{
    // The pause counts as the last piece, so a With after it starts together with the pause.
    m_lastStart = m_duration;
    m_duration += std::max(0.0f, seconds);
    return *this;
}

Tween& Tween::Loop()
{
    m_loops = true;
    return *this;
}

Tween& Tween::Insert(Tween other, float start)
{
    for (auto& track : other.m_tracks)
    {
        track.Start += start;
        m_duration = std::max(m_duration, track.Start + track.Duration);
        m_tracks.push_back(std::move(track));
    }
    m_lastStart = start;
    // Counted apart from the tracks, since a Wait at the end of the other has no track to show for
    // it.
    m_duration = std::max(m_duration, start + other.m_duration);
    return *this;
}

Task<> Tween::Play(Object* owner, CancellationToken token) const
{
    // The coroutine owns its copy, so a temporary tween may go away and runs don't share their
    // HasEnded marks.
    return PlayAsync(*this, owner, std::move(token));
}

Task<> Tween::PlayAsync(Tween tween, Ref<Object> owner, CancellationToken token)
{
    float elapsed = 0;
    while (true)
    {
        // Sampled before the end is tested, so that the last writes of 1 happen before the task
        // returns or starts over.
        tween.Sample(elapsed, owner, token);
        if (elapsed > tween.m_duration)
        {
            // A loop of no length would go round forever without awaiting a frame.
            if (!tween.m_loops || tween.m_duration == 0)
                co_return;
            for (auto& track : tween.m_tracks)
                track.HasEnded = false;
            // The surplus carries over: 60.3 in a loop of 60.25 goes on at 0.05, in the same
            // frame.
            elapsed = std::fmod(elapsed, tween.m_duration);
            continue;
        }

        // Frame::Next would allocate a coroutine in every frame.
        for (auto const frame = Time::FrameCount(); frame == Time::FrameCount();)
            co_await Frame::Update(token);
        elapsed += Time::Delta();
    }
}

void Tween::Sample(float time, Ref<Object> const& owner, CancellationToken const& token)
{
    ThrowIfStopped(owner, token);
    // Keeps the owner alive through the loop, even if a writer drops the last other reference to
    // it.
    auto const keep = owner->weak_from_this().lock();
    for (auto& track : m_tracks)
    {
        if (track.HasEnded || time < track.Start)
            continue;
        // Asked again before each write, as the writer before may have cancelled the token or
        // retired the owner.
        ThrowIfStopped(owner, token);
        track.HasEnded = time > track.Start + track.Duration;
        track.Write(track.HasEnded ? 1 : track.Shape.Progress(time - track.Start, track.Duration));
    }
}

}
