#pragma once

#include "engine/skeleton/Animation.h"

#include <span>
#include <vector>

namespace Trellis
{

// What an animation adds to the base pose of a bone.
struct BoneOffset
{
    Vec2 Translation;
    float Rotation = 0;
    Vec2 Scale{1, 1};
};

// Plays one animation at a time, fades over from those before it, and knows which come next. The animations must outlive it.
class AnimationTrack
{
public:
    struct Entry
    {
        Animation const* Clip = nullptr;
        bool Loops = false;
        float FadeLength = 0;
        float Time = 0; // Since it started; it runs on beyond the end.

        float ClipTime() const;
    };

    // Replaces what plays and what waits.
    void Play(Animation const&, bool loops, float fadeLength);
    // Starts, without a fade, when the one before it ends.
    void Queue(Animation const&, bool loops);
    void Advance(float seconds);

    // Null before the first Play.
    Entry const* Current() const { return m_playing.empty() ? nullptr : &m_playing.back(); }
    // The current entry comes last, after those that it is fading over from.
    std::span<Entry const> Playing() const { return m_playing; }
    // False once the pose cannot change any more by itself.
    bool IsMoving() const;

    BoneOffset OffsetOf(size_t bone) const;
    Color ColourOf(size_t slot, Color setup) const;

private:
    template<class T, class Sample>
    T Blend(T rest, Sample const& sample) const;

    std::vector<Entry> m_playing;
    std::vector<Entry> m_queue;
};

}
