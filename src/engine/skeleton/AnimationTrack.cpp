/*
 * Keeps the playing entries from oldest to newest and mixes them into one value for a bone or
 * slot. Play and Queue add entries, and Advance moves their times on, drops those hidden under a
 * finished fade and starts what waits. Sampling changes nothing, so the result depends only on the
 * stored times. A waiting entry implies a playing one, and Advance relies on that.
 */
#include "engine/skeleton/AnimationTrack.h"

#include <cmath>

namespace Trellis
{

namespace
{

// Inside this namespace the overload hides the outer ones from plain lookup, hence the qualified
// calls for the floats. Rotations mix as plain numbers: halfway from 350 to 10 is 180.
BoneOffset Lerp(BoneOffset const& from, BoneOffset const& to, float share)
{
    return {Trellis::Lerp(from.Translation, to.Translation, share), Trellis::Lerp(from.Rotation, to.Rotation, share),
        Trellis::Lerp(from.Scale, to.Scale, share)};
}

bool HasFadedIn(AnimationTrack::Entry const& entry)
{
    return entry.Time >= entry.FadeLength;
}

}

float AnimationTrack::Entry::ClipTime() const
{
    // With a duration of 1, a looping time of 2.5 gives 0.5, and one that does not loop stays at
    // 1. A looping clip of length zero takes the second way, as fmod by zero gives no number.
    return Loops && Clip->Duration > 0 ? std::fmod(Time, Clip->Duration) : std::min(Time, Clip->Duration);
}

void AnimationTrack::Play(Animation const& clip, bool loops, float fadeLength)
{
    // An entry whose fade has not begun has no share in the pose. Keeping it would pile up hundreds while a script is replayed.
    if (m_playing.size() > 1 && m_playing.back().Time == 0)
        m_playing.pop_back();
    // Clearing also keeps a zero FadeLength out of every place but the first, and Blend divides by
    // it in the others.
    if (fadeLength <= 0)
        m_playing.clear();
    m_playing.push_back({&clip, loops, fadeLength});
    m_queue.clear();
}

// With nothing playing the clip starts at once. Behind a looping clip it waits until a Play throws
// it away.
void AnimationTrack::Queue(Animation const& clip, bool loops)
{
    (m_playing.empty() ? m_playing : m_queue).push_back({&clip, loops});
}

void AnimationTrack::Advance(float seconds)
{
    for (auto& entry : m_playing)
        entry.Time += seconds;
    // The search runs from the newest entry back. Once an entry covers those below it they are
    // erased, and it becomes the base that Blend takes in full.
    auto const newestOpaque = std::find_if(m_playing.rbegin(), m_playing.rend(), HasFadedIn);
    if (newestOpaque != m_playing.rend())
        m_playing.erase(m_playing.begin(), newestOpaque.base() - 1);

    // Loops because one long step may pass several short clips. With lengths 1 and 0.25 and a time
    // of 1.5, the second would start at 0.5, which is beyond its end, so the third starts at 0.25.
    while (!m_queue.empty() && !Current()->Loops && Current()->Time >= Current()->Clip->Duration)
    {
        auto next = m_queue.front();
        next.Time = Current()->Time - Current()->Clip->Duration;
        m_queue.erase(m_queue.begin());
        m_playing.assign(1, next);
    }
}

bool AnimationTrack::IsMoving() const
{
    auto const* const entry = Current();
    // More than one entry means that a fade is under way, which changes the pose even when the
    // newest clip has ended.
    return entry && (m_playing.size() > 1 || !m_queue.empty() || entry->Loops || entry->Time < entry->Clip->Duration);
}

template<class T, class Sample>
T AnimationTrack::Blend(T rest, Sample const& sample) const
{
    if (m_playing.empty())
        return rest;
    auto value = sample(*m_playing.front().Clip, m_playing.front().ClipTime());
    // Newer entries are laid over the mix so far. From 0, an entry of 10 at half its fade gives 5,
    // and one of 20 at a quarter then gives 8.75.
    for (auto const& entry : Playing().subspan(1))
        value = Lerp(value, sample(*entry.Clip, entry.ClipTime()), entry.Time / entry.FadeLength);
    return value;
}

BoneOffset AnimationTrack::OffsetOf(size_t bone) const
{
    return Blend(BoneOffset(),
        [bone](Animation const& clip, float time)
        {
            // The names bind by position, so they must follow the order of the members in
            // BoneTimelines.
            auto const& [translate, rotate, scale] = clip.Bones[bone];
            // A timeline without keys gives zero or a scale of one, which leaves the base pose as
            // it is.
            return BoneOffset{translate.ValueAt(time, {}), rotate.ValueAt(time, 0), scale.ValueAt(time, {1, 1})};
        });
}

Color AnimationTrack::ColourOf(size_t slot, Color setup) const
{
    return Blend(setup,
        [&](Animation const& clip, float time)
        {
            // A clip that does not touch the slot counts as the setup colour, so a fade to such a
            // clip brings the colour back.
            auto const* const timelines = clip.FindSlot(slot);
            return timelines ? timelines->Colour.ValueAt(time, setup) : setup;
        });
}

}
