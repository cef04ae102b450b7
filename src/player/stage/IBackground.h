#pragma once

#include "player/stage/Metadata.h"
#include "player/stage/StageObject.h"

namespace Plumvine::Episode
{

class ITimeProvider;

// A background ends its set-up hidden.
class IBackground : public StageObject<BackgroundMetadata>
{
public:
    virtual bool IsVisible() const = 0;
    virtual Task<> ChangeVisibilityAsync(bool isVisible, CancellationToken) = 0;

    // From 0, black, to 1, the full brightness.
    virtual Task<> SetDimmedColor(float value) = 0;

protected:
    ~IBackground() = default;
};

class IBackgroundEffectFeature
{
public:
    // An empty effect takes the former one off.
    virtual Task<> SetEffectAsync(Ref<IBGEffect>, CancellationToken) = 0;

protected:
    ~IBackgroundEffectFeature() = default;
};

class ITransition
{
public:
    virtual float Alpha() const = 0;

    // A linear fade. Cancelled, it jumps to its end value and ends normally.
    virtual Task<> SetAlpha(float from, float to, float time, Ref<ITimeProvider>, CancellationToken) = 0;

protected:
    ~ITransition() = default;
};

}
