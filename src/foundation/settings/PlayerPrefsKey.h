#pragma once

#include <string_view>

namespace Plumvine::Const::PlayerPrefsKey
{

inline constexpr std::string_view PLAYER_PREFS_KEY = "Plumvine.PlayerPrefsKey.";
inline constexpr std::string_view EPISODE_VIEW_TYPE = "EpisodeViewType";
inline constexpr std::string_view SERVER_INDEX = "SERVER_INDEX";
inline constexpr std::string_view STORAGE_SPACE_RATE = "STORAGE_SPACE_RATE";

namespace Account
{
inline constexpr std::string_view ACCOUNT = "Plumvine.PlayerPrefsKey.Account.";
inline constexpr std::string_view USER_ID = "Plumvine.PlayerPrefsKey.Account.UserId";
inline constexpr std::string_view LAST_LOGIN_METHOD = "Plumvine.PlayerPrefsKey.Account.LastLoginMethod";
inline constexpr std::string_view EMAIL = "Plumvine.PlayerPrefsKey.Account.Email";

// The name of an entry in the secure store. A password never goes into the preferences.
inline constexpr std::string_view PASSWORD = "Plumvine.PlayerPrefsKey.Account.Password";
}

// Each setter writes the preferences to disk.
bool EpisodePlayType();
void SetEpisodePlayType(bool);
int ServerIndex();
void SetServerIndex(int);
float StorageSpaceRate();
void SetStorageSpaceRate(float);

}
