#pragma once

#include "core/SoundMgr.h"
#include "player/IEngineService.h"

namespace Plumvine::Episode
{

// The app's music output for as long as an episode plays: the music ends with the engine.
class SoundManager final : public Object, public IEngineService
{
public:
    explicit SoundManager(Ref<SoundMgr> soundMgr)
        : m_soundMgr(std::move(soundMgr))
    {
    }

    // In a loop, and from its beginning even when it is playing already.
    void Play(std::shared_ptr<AudioClip const> clip) { m_soundMgr->PlayBGM(std::move(clip)); }
    void Stop() { m_soundMgr->StopBGM(); }
    void Pause(bool pause) { m_soundMgr->PauseBGM(pause); }

    void Teardown() override
    {
        if (m_soundMgr)
            Stop();
    }

private:
    Ref<SoundMgr> m_soundMgr;
};

using ISoundManager = SoundManager;

}
