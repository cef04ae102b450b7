/*
 * Keeps three user settings in the preferences, where each getter gives a default until its key
 * has a value: false, 0 and 1.
 */
#include "foundation/settings/PlayerPrefsKey.h"

#include "engine/storage/Preferences.h"
#include "foundation/settings/Constants.h"

namespace Plumvine::Const::PlayerPrefsKey
{

bool EpisodePlayType()
{
    // Whatever differs from 0 counts as true, so a stored 2 also reads as true.
    return Preferences::GetInt(EPISODE_VIEW_TYPE, Common::FALSE) != Common::FALSE;
}

void SetEpisodePlayType(bool value)
{
    Preferences::SetInt(EPISODE_VIEW_TYPE, value ? Common::TRUE : Common::FALSE);
    Preferences::Save();
}

int ServerIndex()
{
    return Preferences::GetInt(SERVER_INDEX, 0);
}

void SetServerIndex(int index)
{
    Preferences::SetInt(SERVER_INDEX, index);
    Preferences::Save();
}

float StorageSpaceRate()
{
    return Preferences::GetFloat(STORAGE_SPACE_RATE, 1);
}

void SetStorageSpaceRate(float rate)
{
    Preferences::SetFloat(STORAGE_SPACE_RATE, rate);
    Preferences::Save();
}

}
