/*
 * Keeps the list of drawable layers in drawing order and sizes root canvases to the window.
 * Enabling, disabling, reparenting and reordering mark the shared list as stale, and Sorted
 * rebuilds it on its next call. Mode and scaler are read through Root, which climbs past enclosing
 * canvases, so a nested canvas follows the one where the climb ends.
 */
#include "engine/layout/Canvas.h"

#include "engine/base/Shutdown.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/Scene.h"
#include "engine/platform/Platform.h"

namespace Trellis
{

TRELLIS_COMPONENT(Canvas);

namespace
{

struct Layers
{
    std::vector<Canvas*> Enabled;
    std::vector<Canvas*> Sorted;
    bool IsSorted = true;
};

void InvalidateLayers()
{
    Singleton<Layers>().IsSorted = false;
    Scene::InvalidateDrawing();
}

}

// With a reference of 1080 x 1920 and a screen of 1080 x 2400 the ratios are 1 and 1.25. Expand
// takes 1, for a canvas of 1080 x 2400; Shrink takes 1.25, for a canvas of 864 x 1920.
float CanvasScaler::FactorFor(Vec2 screenSize) const
{
    auto const byWidth = screenSize.X / ReferenceSize.X;
    auto const byHeight = screenSize.Y / ReferenceSize.Y;
    switch (Mode)
    {
    case ScaleMode::Expand: return std::min(byWidth, byHeight);
    case ScaleMode::Shrink: return std::max(byWidth, byHeight);
    case ScaleMode::MatchWidth: return byWidth;
    case ScaleMode::MatchHeight: return byHeight;
    case ScaleMode::ConstantPixelSize: break;
    }
    return 1;
}

std::span<Canvas* const> Canvas::Sorted()
{
    auto& layers = Singleton<Layers>();
    if (std::exchange(layers.IsSorted, true))
        return layers.Sorted;
    layers.Sorted.clear();
    // Enabled is in the order of enabling and upper_bound inserts behind equal orders, so 0, 5, 0
    // becomes 0, 0, 5 with the later 0 second.
    for (auto* const canvas : layers.Enabled)
    {
        // One that is being destroyed is still listed while the hooks of its subtree run.
        if (canvas->IsActiveAndEnabled() && (canvas->m_overridesOrder || canvas->IsRoot()))
            layers.Sorted.insert(std::ranges::upper_bound(layers.Sorted, canvas->m_order, {}, &Canvas::m_order), canvas);
    }
    return layers.Sorted;
}

bool Canvas::StartsOwnLayer(SceneObject const& object)
{
    auto const canvas = object.Find<Canvas>();
    return canvas && (!canvas->IsEnabled() || canvas->m_overridesOrder || canvas->IsRoot());
}

Ref<Canvas> Canvas::LayerOf(SceneObject const& object)
{
    auto const* top = &object;
    while (top->Parent() && !StartsOwnLayer(*top))
        top = top->Parent();
    return top->Find<Canvas>();
}

bool Canvas::IsRoot() const
{
    return &Root() == this;
}

Canvas& Canvas::Root()
{
    return const_cast<Canvas&>(std::as_const(*this).Root());
}

Canvas const& Canvas::Root() const
{
    auto const* const parent = Node().Parent();
    // A Stage canvas ends the climb and is its own root even inside another canvas.
    auto const outer = parent && m_mode != CanvasMode::Stage ? parent->FindUp<Canvas>() : nullptr;
    return outer ? outer->Root() : *this;
}

void Canvas::SetOrder(int order)
{
    m_order = order;
    InvalidateLayers();
}

void Canvas::SetScaler(CanvasScaler const& scaler)
{
    Root().m_scaler = scaler;
    Root().Fit();
}

float Canvas::ScaleFactor() const
{
    return Mode() == CanvasMode::Screen ? Scaler().FactorFor(Platform::Get().ScreenSize().ToVec2()) : 1;
}

void Canvas::Fit()
{
    if (m_mode != CanvasMode::Screen || !IsRoot())
        return;
    auto const screen = Platform::Get().ScreenSize().ToVec2();
    auto const factor = m_scaler.FactorFor(screen);
    if (factor <= 0) // A minimised window has no size.
        return;
    auto& node = Node();
    node.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    node.SetPivot({0.5f, 0.5f});
    // Dividing by the factor and then scaling by it makes the canvas cover the screen: at 540 x
    // 960 and a factor of 0.5 it measures 1080 x 1920 units.
    node.SetSizeAlong(Axis::Horizontal, screen.X / factor);
    node.SetSizeAlong(Axis::Vertical, screen.Y / factor);
    node.SetScale({factor, factor});
    node.SetWorldPosition({screen.X / 2, screen.Y / 2, 0});
}

void Canvas::OnCreated()
{
    Fit();
    Platform::Get().ScreenChanged.Connect(this, [this] { Fit(); });
}

void Canvas::OnEnabled()
{
    Singleton<Layers>().Enabled.push_back(this);
    InvalidateLayers();
}

void Canvas::OnDisabled()
{
    std::erase(Singleton<Layers>().Enabled, this);
    InvalidateLayers();
}

void Canvas::OnParentChanged()
{
    // A new parent can make a nested canvas a root, which then needs the size of the window and a
    // place in the list.
    Fit();
    InvalidateLayers();
}

}
