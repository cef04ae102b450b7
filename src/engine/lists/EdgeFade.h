#pragma once

#include "engine/base/Color.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"

namespace Trellis
{

// Lets the content of the vertical scroller on the same object fade into its ground where it goes on beyond an edge.
class EdgeFade final : public Component
{
public:
    void DrawAfter(Renderer&) override;

private:
    Color m_fadeColour;
    float m_fadeHeight = 72;

    TRELLIS_DESCRIBE(EdgeFade, m_fadeColour, m_fadeHeight)
};

}
