#pragma once

#include "core/Namespaces.h"
#include "engine/audio/AudioSource.h"

namespace Corvelle
{

// Plays one piece of background music at a time.
class SoundMgr : public Object
{
public:
    // Replaces what is playing; without a clip the player stays silent.
    void PlayBGM(std::shared_ptr<AudioClip const> clip, bool loop = true, float delay = 0);
    void StopBGM();
    void PauseBGM(bool pause);

    AudioSource const& Source() const { return *m_audioSource; }

private:
    void OnRetired() override { StopBGM(); }

    Owned<AudioSource> m_audioSource = Make<AudioSource>();
};

}
