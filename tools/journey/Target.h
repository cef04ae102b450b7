#pragma once

#include "engine/base/Geometry.h"
#include "engine/objects/Object.h"
#include "tools/journey/Script.h"

namespace Trellis
{
class SceneObject;
}

namespace Trellis::Journeys
{

// What a step is about: a text in quotes or a name, each looked for inside the one before it, as in  NovelRow #2 m_playButton.
class Target
{
public:
    // Reads up to the next number or the end of the line.
    explicit Target(Step&);

    // In reading order. Shown objects can be seen unless something covers them; active ones may also be scrolled out of sight.
    std::vector<Ref<SceneObject>> FindShown() const;
    std::vector<Ref<SceneObject>> FindActive() const;

private:
    struct Part
    {
        Word Name;
        size_t Ordinal = 0; // From 1; 0 takes all.
    };

    std::vector<Ref<SceneObject>> Find(bool (*counts)(SceneObject const&)) const;

    std::vector<Part> m_parts;
};

// The part of the object that the screen and the clips above it leave, in screen pixels.
Rect ShownRect(SceneObject const&);

// A point at which a finger reaches the object, or the control that it belongs to; nothing when it is covered.
std::optional<Vec2> TouchPoint(SceneObject&);

// Everything shown that hears of presses, taps or long presses, in reading order. It may be covered.
std::vector<Ref<SceneObject>> ShownControls();

// For an error message: the texts on the screen.
std::string DescribeScreen();

}
