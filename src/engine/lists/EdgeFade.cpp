#include "engine/lists/EdgeFade.h"

#include "engine/drawing/Renderer.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/lists/Scroller.h"
#include "engine/objects/SceneObject.h"

#include <array>

namespace Trellis
{

TRELLIS_COMPONENT(EdgeFade);

void EdgeFade::DrawAfter(Renderer& renderer)
{
    auto const& scroller = *Node().Find<Scroller>();
    auto const rect = Node().LocalRect();
    auto const draw = [&](float edge, float inwards, double hidden)
    {
        auto const outer = m_fadeColour.WithAlpha(m_fadeColour.A * Clamp01(static_cast<float>(hidden) / m_fadeHeight));
        auto const inner = m_fadeColour.WithAlpha(0);
        std::array<MeshVertex, 4> const corners{{{{rect.X, edge}, {}, outer}, {{rect.Right(), edge}, {}, outer},
            {{rect.Right(), edge + inwards}, {}, inner}, {{rect.X, edge + inwards}, {}, inner}}};
        if (hidden > 0)
            renderer.DrawQuads(corners, nullptr);
    };
    draw(rect.Top(), -m_fadeHeight, scroller.Position());
    draw(rect.Y, m_fadeHeight, scroller.DistanceToEnd());
}

}
