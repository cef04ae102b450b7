/*
 * Walks the tree of scene objects and lets their components record themselves with a Renderer.
 * DrawTree paints an object, its children over it, and then its DrawAfter steps; objects that are
 * layers of their own are left out and come in through DrawLayer. DrawStage gathers stage
 * renderers and stage canvases in one list and sorts it by depth, while DrawScreen lays the screen
 * canvases over the stage. The renderer's transform is the shared state: code that changes it for
 * a child or an item sets it back for its caller.
 */
#include "engine/drawing/SceneDrawing.h"

#include "engine/base/Shutdown.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/CameraView.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/StageRenderer.h"
#include "engine/drawing/Texture.h"
#include "engine/layout/Canvas.h"
#include "engine/platform/Platform.h"

#include <algorithm>
#include <tuple>

namespace Trellis
{

namespace
{

struct StageItem
{
    int Order = 0;
    float Z = 0;
    size_t Sequence = 0;
    SceneObject* Node = nullptr;
    StageRenderer* Painter = nullptr; // Null for a canvas.

    // Sorts from back to front: the lower order first, then the greater Z, so that of Z 5 and Z 2
    // the one at 5 is painted first and lies beneath. Sequence settles ties, because the sort is
    // not stable and equal items could otherwise swap places between frames.
    auto Depth() const { return std::tuple(Order, -Z, Sequence); }
};

struct SpareStageItems
{
    std::vector<StageItem> Items;
};

// At zero opacity draw is not called at all, so components below it do not run; at full opacity
// the cost of a group is spared.
template<class Draw>
void WithOpacity(Renderer& renderer, float opacity, Draw const& draw)
{
    if (opacity <= 0)
        return;
    if (opacity < 1)
        renderer.PushGroup(opacity);
    draw();
    if (opacity < 1)
        renderer.PopGroup();
}

// The product up to the root: 0.5 beneath a parent of 0.5 gives 0.25.
float OpacityFrom(SceneObject const* node)
{
    return node ? node->Opacity() * OpacityFrom(node->Parent()) : 1;
}

// By index, since a component may add another while it draws.
void DrawContents(Renderer& renderer, SceneObject& node)
{
    auto const space = renderer.Transform();
    // Taken once, so that a component added meanwhile gets neither Draw nor DrawAfter in this
    // pass.
    auto const count = node.Components().size();
    for (size_t index = 0; index < count; ++index)
    {
        if (auto& component = *node.Components()[index]; component.IsEnabled())
            component.Draw(renderer);
    }
    // A component's Draw may have pushed a clip that leaves nothing visible; the children are then
    // skipped, but DrawAfter still runs to undo it.
    for (size_t index = 0; index < node.Children().size() && !renderer.IsClippedAway(); ++index)
    {
        auto& child = *node.Children()[index];
        if (!child.IsActive() || Canvas::StartsOwnLayer(child))
            continue;
        renderer.SetTransform(space * child.LocalToParent());
        DrawTree(renderer, child);
    }
    // The last child has left its own transform behind.
    renderer.SetTransform(space);
    // Backwards, so that clips or masks opened in Draw can be closed innermost first.
    for (auto index = count; index-- > 0;)
    {
        if (auto& component = *node.Components()[index]; component.IsEnabled())
            component.DrawAfter(renderer);
    }
}

// A layer is not drawn within its ancestors' groups, so their opacity is multiplied in here. It
// starts at the parent, as DrawTree applies the node's own.
void DrawLayer(Renderer& renderer, SceneObject& node)
{
    WithOpacity(renderer, OpacityFrom(node.Parent()), [&] { DrawTree(renderer, node); });
}

void CollectStageRenderers(std::span<std::shared_ptr<SceneObject> const> nodes, std::vector<StageItem>& items)
{
    for (auto const& node : nodes)
    {
        if (!node->IsActive())
            continue;
        // Leaves out the whole subtree, which DrawScreen paints later.
        if (auto const canvas = node->Find<Canvas>(); canvas && canvas->Mode() == CanvasMode::Screen)
            continue;
        for (auto const& component : node->Components())
        {
            if (auto* const painter = dynamic_cast<StageRenderer*>(component.get()); painter && painter->IsEnabled())
                items.push_back({painter->SortingOrder(), node->WorldPosition().Z, items.size(), node.get(), painter});
        }
        CollectStageRenderers(node->Children(), items);
    }
}

void DrawStageItems(Renderer& renderer, std::span<StageItem const> items)
{
    auto const world = renderer.Transform();
    for (auto const& item : items)
    {
        renderer.SetTransform(world * item.Node->LocalToWorld());
        if (item.Painter)
            WithOpacity(renderer, OpacityFrom(item.Node), [&] { item.Painter->Paint(renderer); });
        else
            DrawLayer(renderer, *item.Node);
    }
    renderer.SetTransform(world);
}

}

void DrawTree(Renderer& renderer, SceneObject& node)
{
    WithOpacity(renderer, node.Opacity(), [&] { DrawContents(renderer, node); });
}

void DrawStage(Renderer& renderer, float opacity)
{
    // The list is borrowed, so that a frame allocates nothing.
    auto items = std::move(Singleton<SpareStageItems>().Items);
    // The list still holds the last frame's pointers, which may dangle. Clearing keeps its memory.
    items.clear();
    CollectStageRenderers(SceneObject::Roots(), items);
    for (auto* const canvas : Canvas::Sorted())
    {
        // Canvases are added after the renderers, so at equal order and Z they lie in front.
        if (canvas->Mode() == CanvasMode::Stage)
            items.push_back({canvas->Order(), canvas->Node().WorldPosition().Z, items.size(), &canvas->Node()});
    }
    std::ranges::sort(items, {}, &StageItem::Depth);
    WithOpacity(renderer, opacity, [&] { DrawStageItems(renderer, items); });
    Singleton<SpareStageItems>().Items = std::move(items);
}

std::shared_ptr<Texture> TakePicture(SceneObject& node)
{
    Renderer renderer;
    renderer.Begin(Platform::Get().ScreenSize(), Color::Clear());
    renderer.SetTransform(node.LocalToWorld());
    DrawLayer(renderer, node);
    return Texture::Create(renderer.List());
}

void DrawScreen(Renderer& renderer)
{
    auto const camera = Camera::FindMain();
    auto const showsStage = camera && camera->IsActiveAndEnabled() && !CameraView::IsAnyEnabled();
    auto const background = showsStage ? camera->Background() : Color::Black();
    // Blends the background over black, since the screen is opaque: a red of 1 at alpha 0.5
    // becomes 0.5.
    renderer.Begin(Platform::Get().ScreenSize(), (background * background.A).WithAlpha(1));
    if (showsStage)
    {
        renderer.SetTransform(MapOnto(camera->View(), Rect::FromCorners({}, renderer.List().Size.ToVec2())));
        DrawStage(renderer);
    }
    for (auto* const canvas : Canvas::Sorted())
    {
        if (canvas->Mode() != CanvasMode::Screen)
            continue;
        renderer.SetTransform(canvas->Node().LocalToWorld());
        DrawLayer(renderer, canvas->Node());
    }
}

}
