#pragma once

#include "engine/drawing/Graphic.h"
#include "engine/drawing/Shapes.h"

namespace Trellis
{

class Camera;

// Shows the main camera's picture, or the part of it that the texture mapping names. The stage is drawn straight into the rectangle: a
// texture in between would cost a full screen of pixels and blur them.
class CameraView : public Graphic
{
public:
    static bool IsAnyEnabled();

    void Paint(Renderer&) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Affine WorldToLocal(Camera const&) const;

    Corners m_radius;
    bool m_isPainting = false;

    TRELLIS_DESCRIBE(CameraView, m_radius)
};

}
