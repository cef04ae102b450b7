/*
 * Places a short-lived bubble at the middle of one edge of a target. The point is worked out in
 * the scene's own space, where the new tooltip becomes a child of the scene's node. Text and
 * direction are set before the margin is applied, because that step measures the laid-out bubble
 * against the screen. A task then destroys the tooltip.
 */
#include "ui/controls/Tooltip.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/layout/LayoutGroup.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"
#include "ui/UIScene.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(Tooltip);

namespace
{

struct Side
{
    Vec2 Outwards;
    float ArrowRotation = 0;
};

Side SideOf(TooltipAnchor anchor)
{
    switch (anchor)
    {
    case TooltipAnchor::Top: return {{0, 1}, 180};
    case TooltipAnchor::Right: return {{1, 0}, 90};
    case TooltipAnchor::Left: return {{-1, 0}, 270};
    default: return {{0, -1}, 0};
    }
}

}

void Tooltip::Show(SceneObject const& target, std::string_view text, TooltipAnchor anchor, Vec2 offset, double seconds)
{
    auto const scene = target.FindUp<UIScene>();
    if (!scene)
        return;

    // The target may have been moved or shown a moment ago.
    Scene::LayOutNow();
    auto const area = target.WorldRect();
    // Half the size along Outwards leads from the centre to the edge: a centre of (100, 50), a
    // size of (40, 20) and Top give (100, 60).
    auto const point = scene->Node().WorldToLocal(area.Center() + area.Size() * SideOf(anchor).Outwards / 2) + offset;

    auto const tooltip = Instantiate<Tooltip>("Screens/Common/Indicator/Tooltip", &scene->Node());
    tooltip->m_text->SetText(text);
    tooltip->Node().SetLocalPosition({point.X, point.Y, 0});
    tooltip->SetDirection(anchor);
    tooltip->ApplyMargin(scene->Node());
    Run(tooltip->DestroyAfterAsync(seconds));
}

void Tooltip::SetDirection(TooltipDirection direction)
{
    auto const [outwards, rotation] = SideOf(direction);
    // The bubble's edge that faces the target: for Top this is (0.5, 0), the middle of the lower
    // edge, so the bubble grows upwards from there.
    auto const nearEdge = Vec2{0.5f, 0.5f} - outwards / 2;
    m_arrow->SetRotation(rotation);

    auto& bubble = m_layoutGroup->Node();
    bubble.SetAnchors(nearEdge, nearEdge);
    bubble.SetPivot(nearEdge);
    bubble.SetAnchoredPosition(outwards * m_arrow->SizeDelta().Y);
}

// The bubble stays centred on the arrow, so padding on one side moves what is seen of it by half as much.
void Tooltip::ApplyMargin(SceneObject const& screen)
{
    Node().LayOutNow();
    auto const& bubble = m_layoutGroup->Node();
    // Positive when the bubble sticks out past the screen's left edge: with that edge at -80 and
    // the bubble's at -100 it is 20, and a margin of 5 then gives a padding of 50.
    auto const leftOverhang = bubble.WorldToLocal(screen.WorldRect().Min()).X - bubble.LocalRect().X;
    auto const rightOverhang = bubble.LocalRect().Right() - bubble.WorldToLocal(screen.WorldRect().Max()).X;
    if (leftOverhang > 0)
        m_layoutGroup->SetPadding({.Left = std::nearbyint((leftOverhang + m_margin) * 2)});
    else if (rightOverhang > 0)
        m_layoutGroup->SetPadding({.Right = std::nearbyint((rightOverhang + m_margin) * 2)});
}

Task<> Tooltip::DestroyAfterAsync(double seconds)
{
    // The tooltip's own token goes with the wait, as its scene may be destroyed before the time is
    // up.
    co_await Delay(seconds, DestroyToken());
    Node().Destroy();
}

}
