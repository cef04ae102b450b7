#pragma once

#include "engine/drawing/Material.h"
#include "engine/drawing/StageRenderer.h"
#include "player/stage/IBackground.h"

#include <memory>

namespace Plumvine::Episode
{

// A plain colour that fills the view, or one unit on a stage without a camera.
class ColorBackground final : public StageRenderer, public IBackground, public ITransition, public IBackgroundEffectFeature
{
public:
    // As it is shown: dimmed or faded.
    Color Colour() const { return m_colour; }

    bool IsVisible() const override { return IsEnabled(); }
    Task<> ChangeVisibilityAsync(bool isVisible, CancellationToken) override;
    Task<> SetDimmedColor(float value) override;
    Task<> SetEffectAsync(Ref<IBGEffect>, CancellationToken) override;
    float Alpha() const override { return m_colour.A; }
    Task<> SetAlpha(float from, float to, float time, Ref<ITimeProvider>, CancellationToken) override;

    void Paint(Renderer&) override;

private:
    Task<> OnSetupAsync(Ref<Engine>) override;
    void SetColour(Color);

    Rect m_area{0, 0, 1, 1};
    Color m_mainColour = Color::White();
    Color m_colour = Color::White();
    std::shared_ptr<Material> m_effectMaterial;
};

}
