#pragma once

#include "tests/engine/support/Frames.h"
#include "tests/engine/support/Touch.h"

// Positions are screen pixels from the lower left corner.
namespace Trellis::Testing
{

// Presses and moves in even steps, one a frame; the pointer stays down.
inline void PressAndMove(Vec2 from, Vec2 by)
{
    constexpr int steps = 5;
    PressAt(from);
    for (int step = 1; step <= steps; ++step)
        MoveTo(from + by * static_cast<float>(step) / steps);
}

// Lets go at speed.
inline void Swipe(Vec2 from, Vec2 by)
{
    PressAndMove(from, by);
    ReleasePointer();
}

// Comes to rest before it lets go.
inline void DragSlowly(Vec2 from, Vec2 by)
{
    PressAndMove(from, by);
    StepFrames(10);
    ReleasePointer();
}

}
