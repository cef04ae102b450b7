#pragma once

#include "core/Namespaces.h"
#include "engine/base/Geometry.h"

namespace Plumvine::Episode
{
class Engine;
}

namespace Plumvine::Screens::StageFitting
{

constexpr Vec2 designSize{1920, 1080};
constexpr float aspect = designSize.X / designSize.Y;

enum class Mode
{
    Windowed, // A CameraView shows the stage.
    FullScreen,
};

// Sets the camera, the stage's canvas, its black bars and the printers' skin. It is due again whenever the screen changes its size.
void Fit(Episode::Engine&, Mode);

}
