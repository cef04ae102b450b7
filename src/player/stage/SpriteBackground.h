/*
 * Makes a background of one picture: StagePicture loads, scales and draws it, and the class adds
 * dimming and effects on top.
 */
#pragma once

#include "player/stage/IBackground.h"
#include "player/stage/StagePicture.h"

namespace Plumvine::Episode
{

class SpriteBackground final : public StagePicture, public IBackground, public IBackgroundEffectFeature
{
public:
    void Teardown() override { UnloadPicture(); }
    /* A load that brings no picture ends normally, so this is how a caller learns of it. */
    bool LacksAsset() const override { return !GetSprite(); }

    bool IsVisible() const override { return IsEnabled(); }
    Task<> ChangeVisibilityAsync(bool isVisible, CancellationToken) override { return ShowPicture(isVisible); }
    Task<> SetDimmedColor(float value) override;
    Task<> SetEffectAsync(Ref<IBGEffect>, CancellationToken) override;

private:
    Task<> OnSetupAsync(Ref<Engine> engine) override { return LoadPictureAsync(std::move(engine), Metadata().ResourceRegistry); }
};

}
