#pragma once

#include <memory>

namespace Trellis
{

class Renderer;
class SceneObject;
class Texture;

// Draws an object and its descendants, except those that are layers of their own. The renderer's space is taken as the object's.
void DrawTree(Renderer&, SceneObject&);

// Draws the stage renderers and stage canvases from back to front. The renderer's space is taken as the world.
void DrawStage(Renderer&, float opacity = 1);

// Starts a picture of the Platform's screen size and draws all that is on the screen.
void DrawScreen(Renderer&);

// What an object and its descendants show at this moment, in their place on the screen. The picture is as large as the screen, and outlasts
// them: it can lie beneath a screen that is coming in. It costs no more than drawing them once, when it is first shown or painted by the
// GraphicsDevice, which must come before one of its textures is destroyed.
std::shared_ptr<Texture> TakePicture(SceneObject&);

}
