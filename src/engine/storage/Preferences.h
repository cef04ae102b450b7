#pragma once

#include <string>
#include <string_view>

// Small settings that are kept across runs, in the clear: never a secret. A key that is missing, or holds another type, gives the
// fallback. Changes reach the disk with Save, or else at Shutdown.
namespace Trellis::Preferences
{

int GetInt(std::string_view key, int fallback = 0);
float GetFloat(std::string_view key, float fallback = 0);
std::string GetString(std::string_view key, std::string_view fallback = {});

void SetInt(std::string_view key, int);
void SetFloat(std::string_view key, float);
void SetString(std::string_view key, std::string_view);

bool HasKey(std::string_view key);
void DeleteKey(std::string_view key);
void DeleteKeysStartingWith(std::string_view prefix);

// A failure is logged, and the next call tries again.
void Save();

}
