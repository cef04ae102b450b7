/*
 * Lays the scene out, draws the screen through a renderer of its own into a bitmap, and can write
 * that bitmap to a replaceable file as a PNG.
 */
#include "engine/host/Application.h"

#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/SceneDrawing.h"
#include "engine/objects/Scene.h"
#include "engine/storage/Files.h"

namespace Trellis
{

Bitmap Application::Capture()
{
    Scene::LayOutNow();
    Renderer renderer;
    renderer.SetSnapshot(true);
    DrawScreen(renderer);
    return GraphicsDevice::Current().DrawToBitmap(renderer.List());
}

void Application::CapturePng(std::filesystem::path const& path)
{
    Files::Write(path, Capture().EncodePng(), Files::Kind::Replaceable);
}

}
