#pragma once

#include "engine/base/Color.h"
#include "engine/objects/Component.h"

namespace Trellis
{

// Looks straight at the stage from the position of its object. Its picture has the shape of the screen. It lies on the screen below all
// canvases, unless a CameraView shows it.
class Camera : public Component
{
public:
    // The camera that draws the stage, made at first use.
    static Ref<Camera> Main();
    // The same without making one.
    static Ref<Camera> FindMain();

    // The part of the picture that a CameraView shows: scale in X and Y, offset in Z and W, as shares of the picture.
    static Vec4 TextureMapping();
    static void SetTextureMapping(Vec4);

    // Half of the picture's height, in units.
    float OrthographicSize() const { return m_orthographicSize; }
    void SetOrthographicSize(float);
    float Aspect() const;
    Color Background() const { return m_background; }
    void SetBackground(Color);

    // The part of the world that is in the picture.
    Rect View() const;

private:
    float m_orthographicSize = 5.4f;
    Color m_background = Color::Black();
};

}
