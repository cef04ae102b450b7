#pragma once

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"

#include <algorithm>
#include <string>
#include <vector>

namespace Trellis
{

// How a value goes from one key to the next.
struct KeyCurve
{
    enum class Kind
    {
        Linear,
        Step,
        Bezier,
    };

    Kind Shape = Kind::Linear;
    Vec2 FirstHandle;
    Vec2 SecondHandle;

    // The share of the change that is done after this share of the time.
    float Evaluate(float time) const;
};

template<class T>
struct Timeline
{
    struct Key
    {
        float Time = 0;
        T Value{};
        KeyCurve Curve;
    };

    std::vector<Key> Keys; // In order of time.

    // The key in force: the first one also before its time. There must be one.
    Key const& KeyAt(float time) const
    {
        auto const next = std::ranges::upper_bound(Keys, time, {}, &Key::Time);
        return next == Keys.begin() ? *next : next[-1];
    }

    T ValueAt(float time, T withoutKeys) const
    {
        if (Keys.empty())
            return withoutKeys;
        auto const& key = KeyAt(time);
        if (&key == &Keys.back() || time <= key.Time)
            return key.Value;
        auto const& next = (&key)[1];
        return Lerp(key.Value, next.Value, key.Curve.Evaluate((time - key.Time) / (next.Time - key.Time)));
    }
};

struct BoneTimelines
{
    Timeline<Vec2> Translate;
    Timeline<float> Rotate;
    Timeline<Vec2> Scale;
};

struct SlotTimelines
{
    size_t Slot = 0;
    Timeline<std::string> Attachment; // An empty name shows nothing.
    Timeline<Color> Colour;
};

struct Animation
{
    std::string Name;
    float Duration = 0;
    std::vector<BoneTimelines> Bones; // One for each bone of the rig.
    std::vector<SlotTimelines> Slots; // For the slots that it touches, in their order.

    // Null when the slot is not touched.
    SlotTimelines const* FindSlot(size_t slot) const;
};

}
