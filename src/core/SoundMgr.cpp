/*
 * Passes each request for background music on to the one audio source that the object owns.
 */
#include "core/SoundMgr.h"

namespace Corvelle
{

void SoundMgr::PlayBGM(std::shared_ptr<AudioClip const> clip, bool loop, float delay)
{
    m_audioSource->Play(std::move(clip), {.Loop = loop, .Delay = delay});
}

void SoundMgr::StopBGM()
{
    m_audioSource->Stop();
}

void SoundMgr::PauseBGM(bool pause)
{
    m_audioSource->SetPaused(pause);
}

}
