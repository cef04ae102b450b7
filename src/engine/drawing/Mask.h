#pragma once

#include "engine/base/Describe.h"
#include "engine/objects/Component.h"

namespace Trellis
{

// Confines the children of its object to the shape of the object's graphic. Its edge is hard: for a box, a Clip is smoother and cheaper.
class Mask : public Component
{
public:
    void Draw(Renderer&) override;
    void DrawAfter(Renderer&) override;

protected:
    void OnCreated() override;

private:
    bool m_showGraphic = true;

    TRELLIS_DESCRIBE(Mask, m_showGraphic)
};

}
