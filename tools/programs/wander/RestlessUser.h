#pragma once

#include "engine/base/Geometry.h"
#include "tools/programs/AppProgram.h"

#include <optional>
#include <random>

namespace Plumvine
{

// Does one random thing after another with whatever the app shows. Events that belong together go into one frame, so that a run does
// not depend on how fast the server answers.
class RestlessUser
{
public:
    // Behind a stormy network, answers come late, get lost or are refused again and again, and nobody waits for them.
    RestlessUser(Journeys::Journey&, LocalApp&, unsigned seed, bool isStormy);

    // Says what it did.
    std::string Act();

    // Tries the back key and then every control, until one has had the effect.
    bool TryEverything(std::function<bool()> const& hadEffect);

private:
    struct Spot
    {
        Vec2 Point;
        std::string Name;
    };

    std::string Tap();
    std::string TapTwice();
    std::string TapTwoThings();
    std::string TapAndBack();
    std::string Back();
    std::string LongPress();
    std::string Drag();
    std::string TurnWheel();
    std::string Type();
    std::string PressKey();
    std::string Wait();
    std::string LookAway();
    std::string SpoilNextRequest();
    void ChangeTheWeather();

    Spot PickSpot();
    Vec2 PickPoint();
    int Below(size_t count) { return static_cast<int>(m_random() % count); }

    Journeys::Journey& m_journey;
    LocalApp& m_app;
    std::mt19937 m_random;
    bool m_isStormy;
    std::map<std::string, int> m_timesPicked;
};

}
