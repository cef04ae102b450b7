#pragma once

#include "engine/objects/Component.h"
#include "player/titles/ITitleCover.h"

namespace Plumvine::Episode
{

class StageTemplate;
class TitleCoverView;

// With an id below 1 a cover shows nothing and its play ends at once.
class TitleCover final : public Component, public ITitleCover
{
public:
    void Teardown() override;

    bool IsVisible() const override { return m_isVisible; }
    Task<> ChangeVisibilityAsync(bool isVisible, CancellationToken) override;

    // Runs on the engine's time, not on the clock.
    Task<> PlayAsync(std::string novelTitle, std::string episodeTitle, Ref<ITimeProvider>, CancellationToken) override;

private:
    Task<> OnSetupAsync(Ref<Engine>) override;
    void OnDestroyed() override { Teardown(); }

    Owned<StageTemplate> m_template;
    Ref<TitleCoverView> m_titleCoverItem;
    bool m_isVisible = false;
};

}
