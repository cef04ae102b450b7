#pragma once

#include "engine/base/Color.h"
#include "engine/tween/Easing.h"
#include "player/tweens/TweenHost.h"
#include "player/tweens/TweenType.h"

#include <functional>

// Each tween takes one property of its target from m_bottom to m_peek; layouts spell these two out, since "bottom" alone places an
// element. When, and for how long, is up to the factory around it.
namespace Plumvine::Episode
{

class PropertyTween : public TweenHostMember
{
public:
    // Without a target it ends at once. Cancelled, it leaves the property where it stands.
    Task<> RunTweenAsync(float duration, CancellationToken);

protected:
    // Sets the property for a progress from 0 to 1. Empty when the target lacks the property.
    using Writer = std::function<void(float)>;

private:
    virtual Writer WriterFor(Ref<SceneObject> const& target) const = 0;

    Easing m_curve;

    TRELLIS_DESCRIBE(PropertyTween, m_curve)
};

class VectorTween final : public PropertyTween
{
    Writer WriterFor(Ref<SceneObject> const&) const override;

    TweenType m_tweenType = TweenType::ANCHORED_POSITION;
    Vec2 m_bottom;
    Vec2 m_peek;

    TRELLIS_DESCRIBE(VectorTween, m_tweenType, m_bottom, m_peek)
};

// Its two ends are the poses that two other parts have when it starts.
class RectTransformTween final : public PropertyTween
{
    Writer WriterFor(Ref<SceneObject> const&) const override;

    TweenType m_tweenType = TweenType::ANCHORED_POSITION;
    std::string m_bottom;
    std::string m_peek;

    TRELLIS_DESCRIBE(RectTransformTween, m_tweenType, m_bottom, m_peek)
};

class ColorTween final : public PropertyTween
{
    Writer WriterFor(Ref<SceneObject> const&) const override;

    Color m_bottom = Color::White();
    Color m_peek = Color::White();

    TRELLIS_DESCRIBE(ColorTween, m_bottom, m_peek)
};

class CutOffTween final : public PropertyTween
{
    Writer WriterFor(Ref<SceneObject> const&) const override;

    float m_bottom = 0;
    float m_peek = 1;

    TRELLIS_DESCRIBE(CutOffTween, m_bottom, m_peek)
};

// Reveals a title, which shows as it was written.
class TypeWriterTween final : public PropertyTween
{
public:
    void SetText(std::string_view text) { m_tweenText = text; }

private:
    Writer WriterFor(Ref<SceneObject> const&) const override;

    std::string m_tweenText;
};

}
