/*
 * Adds up frame time and saves whenever the interval is reached.
 */
#include "foundation/storage/LocalStorageSubscriber.h"

#include "engine/tasks/Frame.h"

namespace Corvelle::LocalStorage
{

void LocalStorageSubscriber::Set(Callback<> save, float autoSaveIntervalSeconds)
{
    m_save = std::move(save);
    m_interval = autoSaveIntervalSeconds;
    m_progressTick = 0;
}

void LocalStorageSubscriber::Update()
{
    if (m_interval <= 0)
        return;
    m_progressTick += Time::Delta();
    if (m_progressTick < m_interval)
        return;
    // Reset before saving, so that a save that throws is not tried again on the next frame.
    m_progressTick = 0;
    Save();
}

}
