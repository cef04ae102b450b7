#pragma once

#include "player/stage/StageManager.h"

namespace Trellis
{
struct AudioClip;
}

namespace Plumvine::Episode
{

class SoundManager;
template<class>
class SingleResourceLoader;

class IBGM : public StageObject<BGMMetadata>
{
public:
    virtual Task<> PlayBGM(SoundManager&) = 0;
    virtual void StopBGM(SoundManager&) = 0;

protected:
    ~IBGM() = default;
};

// A piece of music. One with an id below 1, or whose clip did not come, is silence: playing it stops the music.
class BGM final : public Object, public IBGM
{
public:
    void Teardown() override;
    bool LacksAsset() const override { return m_loader && !m_clip; }

    Task<> PlayBGM(SoundManager&) override;
    void StopBGM(SoundManager&) override;

private:
    Task<> OnSetupAsync(Ref<Engine>) override;

    Owned<SingleResourceLoader<AudioClip>> m_loader;
    std::shared_ptr<AudioClip const> m_clip;
};

using BGMManager = StageManager<IBGM>;
using IBGMManager = BGMManager;

}
