#pragma once

#include "engine/base/Color.h"
#include "player/tweens/TweenHost.h"
#include "player/tweens/TweenType.h"

namespace Plumvine::Episode
{

// What a part is set to before each play, so that it does not show as the last play left it until its tween starts.
class InitValue : public TweenHostMember
{
public:
    void SetValue() const;

private:
    virtual void Apply(SceneObject& target) const = 0;
};

class InitVector final : public InitValue
{
    void Apply(SceneObject&) const override;

    TweenType m_type = TweenType::ANCHORED_POSITION;
    Vec2 m_initValue;

    TRELLIS_DESCRIBE(InitVector, m_type, m_initValue)
};

class InitColor final : public InitValue
{
    void Apply(SceneObject&) const override;

    Color m_initValue = Color::White();

    TRELLIS_DESCRIBE(InitColor, m_initValue)
};

class InitFillAmount final : public InitValue
{
    void Apply(SceneObject&) const override;

    float m_initValue = 0;

    TRELLIS_DESCRIBE(InitFillAmount, m_initValue)
};

}
