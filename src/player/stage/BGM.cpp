/*
 * Loads a clip and starts or stops it on the SoundManager that the caller hands in.
 */
#include "player/stage/BGM.h"

#include "engine/audio/AudioClip.h"
#include "player/loading/ResourceLoader.h"
#include "player/stage/SoundManager.h"

namespace Plumvine::Episode
{

Task<> BGM::OnSetupAsync(Ref<Engine> engine)
{
    // No loader is made here, so LacksAsset does not report chosen silence as a missing clip.
    if (Metadata().Id < 1)
        co_return;
    m_loader = SingleResourceLoader<AudioClip>::Create(*engine, Metadata().ResourceRegistry);
    m_clip = co_await m_loader->LoadAsync();
}

void BGM::Teardown()
{
    m_clip.reset();
    m_loader.Reset();
}

Task<> BGM::PlayBGM(SoundManager& soundManager)
{
    if (m_clip)
        soundManager.Play(m_clip);
    else
        soundManager.Stop();
    return Task<>::Completed();
}

void BGM::StopBGM(SoundManager& soundManager)
{
    // Silence started nothing, so it leaves alone whatever is playing.
    if (m_clip)
        soundManager.Stop();
}

}
