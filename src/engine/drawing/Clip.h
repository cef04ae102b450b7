#pragma once

#include "engine/base/Describe.h"
#include "engine/drawing/Shapes.h"
#include "engine/objects/Component.h"

namespace Trellis
{

// Confines the children of its object to its rectangle, for drawing and for pointers.
class Clip : public Component
{
public:
    void SetPadding(Insets);

    // In the object's own space.
    Rect ClipRect() const;

    void Draw(Renderer&) override;
    void DrawAfter(Renderer&) override;

private:
    Insets m_clipPadding;
    Corners m_clipRadius;

    TRELLIS_DESCRIBE(Clip, m_clipPadding, m_clipRadius)
};

}
