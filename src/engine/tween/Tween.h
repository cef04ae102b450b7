#pragma once

#include "engine/base/Geometry.h"
#include "engine/tasks/Task.h"
#include "engine/tween/Easing.h"

#include <functional>
#include <type_traits>
#include <vector>

namespace Trellis
{

// Describes values that change over scaled time; each Play is a run of its own.
//     Tween::Value(0.0f, 1.0f, 0.25f, setOpacity).With(Tween::Value(22.0f, 0.0f, 0.25f, setX)).Wait(60).Loop().Play(this)
class Tween
{
public:
    // The writer gets the eased progress, and exactly 1 in its last call.
    static Tween Progress(float seconds, std::function<void(float)> write, Easing = {});

    // For whatever Lerp takes: float, Vec2, Vec3, Color.
    template<class T, class Writer>
    static Tween Value(T from, std::type_identity_t<T> to, float seconds, Writer write, Easing easing = {})
    {
        static_assert(!std::is_integral_v<T>, "Write the start value as a float.");
        return Progress(seconds, [=](float progress) { write(progress == 1 ? to : Lerp(from, to, progress)); }, std::move(easing));
    }

    // Then starts the other when all that came before has ended; With starts it together with the piece that was added last.
    Tween& Then(Tween other);
    Tween& With(Tween other);
    Tween& Wait(float seconds);

    // Repeats the whole until it is stopped. It has no effect on a tween that becomes a piece of another.
    Tween& Loop();

    float Duration() const { return m_duration; }

    // Writes for the first time inside the call, then once a frame, and ends in the first frame after the duration has passed. When the
    // token is cancelled or the owner retired, the values stay where they are and the task ends as cancelled.
    Task<> Play(Object* owner, CancellationToken = {}) const;

private:
    struct Track
    {
        float Start = 0;
        float Duration = 0;
        Easing Shape;
        std::function<void(float)> Write;
        bool HasEnded = false;
    };

    static Task<> PlayAsync(Tween, Ref<Object> owner, CancellationToken);
    Tween& Insert(Tween other, float start);
    void Sample(float time, Ref<Object> const& owner, CancellationToken const&);

    std::vector<Track> m_tracks;
    float m_lastStart = 0;
    float m_duration = 0;
    bool m_loops = false;
};

}
