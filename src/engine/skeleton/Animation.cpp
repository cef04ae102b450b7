#include "engine/skeleton/Animation.h"

namespace Trellis
{

namespace
{

// One coordinate of a cubic Bezier curve that runs from 0 to 1.
float Bezier(float first, float second, float u)
{
    auto const rest = 1 - u;
    return 3 * u * rest * (first * rest + second * u) + u * u * u;
}

}

float KeyCurve::Evaluate(float time) const
{
    if (Shape != Kind::Bezier)
        return Shape == Kind::Linear ? time : 0;

    // Halving always finds the point, even where the curve stands upright.
    float u = 0.5f;
    float step = 0.25f;
    for (int round = 0; round < 22; ++round, step /= 2)
        u += Bezier(FirstHandle.X, SecondHandle.X, u) < time ? step : -step;
    return Bezier(FirstHandle.Y, SecondHandle.Y, u);
}

SlotTimelines const* Animation::FindSlot(size_t slot) const
{
    auto const found = std::ranges::lower_bound(Slots, slot, {}, &SlotTimelines::Slot);
    return found != Slots.end() && found->Slot == slot ? &*found : nullptr;
}

}
