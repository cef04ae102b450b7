#pragma once

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"
#include "player/stage/Metadata.h"
#include "player/stage/StageObject.h"

#include <string>

namespace Plumvine::Episode
{

// A character ends its set-up hidden. One that can be seen also implements IVisualCharacterFeature.
class ICharacter : public StageObject<CharacterMetadata>
{
protected:
    ~ICharacter() = default;
};

// Nobody awaits these changes, and a replay calls them hundreds of times in one frame with a token that is already cancelled.
class IVisualCharacterFeature
{
public:
    virtual bool IsVisible() const = 0;

    // The last target position; the local position before there is one.
    virtual Vec3 Position() const = 0;
    virtual Vec3 Scale() const = 0;
    virtual Color TintColor() const = 0;
    virtual float PositionYOffset() const = 0;

    // IsVisible follows at once.
    virtual Task<> ChangeVisibilityAsync(bool isVisible, CancellationToken) = 0;

    // The target is the spot that the script names; the character is put at the set position, where the layout has room for it.
    virtual Task<> ChangePositionAsync(Vec3 targetPosition, Vec3 setPosition, CancellationToken) = 0;
    virtual Task<> ChangeScaleAsync(Vec3 scale, CancellationToken) = 0;
    virtual Task<> ChangeTintColorAsync(Color, CancellationToken) = 0;

    // Track 0 is the motion, track 1 the face.
    virtual Task<> ChangeAnimationAsync(std::string enter, std::string loop, std::string exit, int trackId, CancellationToken) = 0;

protected:
    ~IVisualCharacterFeature() = default;
};

}
