/*
 * Fits StagePicture to the interface that the illustration manager works with: set-up loads the
 * picture, a change of visibility enables or disables it, and teardown unloads it.
 */
#pragma once

#include "player/stage/IllustrationManager.h"
#include "player/stage/StagePicture.h"

namespace Plumvine::Episode
{

class Illustration final : public StagePicture, public IIllustration
{
public:
    void Teardown() override { UnloadPicture(); }
    /* Also true after the teardown, which takes the sprite away. */
    bool LacksAsset() const override { return !GetSprite(); }

    bool IsVisible() const override { return IsEnabled(); }
    Task<> ChangeVisibilityAsync(bool isVisible, CancellationToken) override { return ShowPicture(isVisible); }

private:
    Task<> OnSetupAsync(Ref<Engine> engine) override { return LoadPictureAsync(std::move(engine), Metadata().ResourceRegistry); }
};

}
