/*
 * Paints one tinted box from two colours: the main one, taken from the metadata and kept, and the
 * shown one, which dimming and fading replace. Dimming starts from the main colour, while a fade
 * changes only the alpha of the shown one. Both pass through SetColour, which asks for a redraw
 * when the value differs.
 */
#include "player/stage/ColorBackground.h"

#include "engine/drawing/Renderer.h"
#include "engine/tasks/Frame.h"
#include "player/Engine.h"
#include "player/clocks/TimeProvider.h"
#include "player/stage/BGEffect.h"
#include "player/stage/CameraManager.h"

#include <algorithm>
#include <cmath>

namespace Plumvine::Episode
{

namespace
{

// As wide as the view, in the shape of the background pictures.
constexpr Vec2 halfSizeAtFullScale{9.6f, 6.1241374f};

}

Task<> ColorBackground::OnSetupAsync(Ref<Engine> engine)
{
    if (auto const& trait = Metadata().ColorTrait)
        m_mainColour = m_colour = trait->TintColor;
    if (auto const cameras = engine->GetService<ICameraManager>(); cameras && cameras->MainCamera())
    {
        // The box shrinks as BgScale grows: at 2 it reaches 4.8 to the left and right of the
        // centre, at 0.5 it reaches 19.2.
        auto const halfSize = halfSizeAtFullScale / engine->GetConfiguration().BgScale;
        m_area = Rect::FromCorners(-halfSize, halfSize);
    }
    return ChangeVisibilityAsync(false, {});
}

Task<> ColorBackground::ChangeVisibilityAsync(bool isVisible, CancellationToken)
{
    SetEnabled(isVisible);
    return Task<>::Completed();
}

Task<> ColorBackground::SetDimmedColor(float value)
{
    // Repeated calls don't add up: 0.5 given twice is still half brightness. The alpha of 1 also
    // ends the effect of an earlier fade.
    SetColour((m_mainColour * value).WithAlpha(1));
    return Task<>::Completed();
}

Task<> ColorBackground::SetEffectAsync(Ref<IBGEffect> effect, CancellationToken)
{
    m_effectMaterial = effect ? effect->GetMaterial() : nullptr;
    // The material is no part of the colour, so SetColour wouldn't notice this change.
    Node().InvalidateDrawing();
    return Task<>::Completed();
}

Task<> ColorBackground::SetAlpha(float from, float to, float time, Ref<ITimeProvider> timeProvider, CancellationToken token)
{
    // With a time of 0 the loop is skipped, which also keeps the division below from a zero
    // divisor.
    for (auto elapsed = 0.f; elapsed < time && !token.IsCancelled();)
    {
        co_await Frame::AfterUpdates();
        // The object may have gone during the wait, and then its node must not be touched.
        if (IsDestroyed())
            co_return;
        elapsed += timeProvider->DeltaTime();
        // The last frame may overshoot: 0.3 s of a 0.25 s fade counts as 1.
        SetColour(m_colour.WithAlpha(std::lerp(from, to, std::min(elapsed / time, 1.f))));
    }
    SetColour(m_colour.WithAlpha(to));
}

void ColorBackground::SetColour(Color colour)
{
    if (std::exchange(m_colour, colour) != colour)
        Node().InvalidateDrawing();
}

void ColorBackground::Paint(Renderer& renderer)
{
    if (m_colour.A > 0)
        renderer.DrawBox(m_area, {.Fill = m_colour}, m_effectMaterial.get());
}

}
