#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/base/Enum.h"
#include "engine/tasks/Task.h"

#include <string_view>

namespace Trellis
{
class LayoutGroup;
}

namespace Corvelle::UI
{

// The edge of the target at which a tooltip points, and the side of that point on which its bubble lies.
TRELLIS_ENUM(TooltipAnchor, int, Top, Right, Bottom, Left);
using TooltipDirection = TooltipAnchor;

// A hint that stands beside something for a moment.
class Tooltip : public CorvelleBehaviour
{
public:
    // Each call makes a new one, inside the scene that holds the target. Outside a scene nothing is shown.
    static void Show(SceneObject const& target, std::string_view text, TooltipAnchor, Vec2 offset = {}, double seconds = 1);

private:
    void SetDirection(TooltipDirection);
    void ApplyMargin(SceneObject const& screen);
    Task<> DestroyAfterAsync(double seconds);

    Ref<SceneObject> m_arrow;
    Ref<LayoutGroup> m_layoutGroup;
    Ref<Text> m_text;
    float m_margin = 0;

    TRELLIS_DESCRIBE(Tooltip, m_arrow, m_layoutGroup, m_text, m_margin)
};

}
