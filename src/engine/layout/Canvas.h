#pragma once

#include "engine/base/Describe.h"
#include "engine/objects/SceneObject.h"

#include <span>

namespace Trellis
{

// Screen: covers the window, above all that cameras draw. Stage: lies in the world with the rectangle and scale of its object.
TRELLIS_ENUM(CanvasMode, uint8_t, Screen, Stage);

// Expand: the canvas is never smaller than the reference size. Shrink: never larger.
TRELLIS_ENUM(ScaleMode, uint8_t, Expand, Shrink, MatchWidth, MatchHeight, ConstantPixelSize);

struct CanvasScaler
{
    ScaleMode Mode = ScaleMode::Expand;
    Vec2 ReferenceSize{1080, 1920};

    // Pixels for each unit of the canvas.
    float FactorFor(Vec2 screenSize) const;

    bool operator==(CanvasScaler const&) const = default;
    TRELLIS_DESCRIBE(CanvasScaler, Mode, ReferenceSize);
};

// The top of a subtree that is drawn and touched as one layer. A canvas inside another one is part of that one's layer, unless it
// overrides the order; mode, camera and scaler are always those of the root canvas.
class Canvas final : public Component
{
public:
    // The layers that are active and enabled, from the lowest to the highest; of equal orders, the one enabled later lies higher. The
    // span ends with the next change to any canvas.
    static std::span<Canvas* const> Sorted();

    // True for an object that a walk from an ancestor must skip: it is a layer of its own, or its canvas is switched off.
    static bool StartsOwnLayer(SceneObject const&);

    // The canvas with whose layer the object is drawn; empty outside of all canvases.
    static Ref<Canvas> LayerOf(SceneObject const&);

    bool IsRoot() const;
    Canvas& Root();
    Canvas const& Root() const;

    int Order() const { return m_order; }
    void SetOrder(int);

    // When false, touches pass through the whole layer.
    bool ReceivesInput() const { return m_receivesInput; }
    void SetReceivesInput(bool value) { m_receivesInput = value; }

    CanvasMode Mode() const { return Root().m_mode; }

    CanvasScaler const& Scaler() const { return Root().m_scaler; }
    void SetScaler(CanvasScaler const&);
    float ScaleFactor() const;

    void Fit() override;

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnParentChanged() override;

    int m_order = 0;
    bool m_overridesOrder = false;
    bool m_receivesInput = true;
    CanvasMode m_mode = CanvasMode::Screen;
    CanvasScaler m_scaler;

    TRELLIS_DESCRIBE(Canvas, m_order, m_overridesOrder, m_receivesInput, m_mode, m_scaler);
};

}
