#pragma once

#include "engine/base/Bytes.h"

#include <string_view>

// A secret made once per installation. It lies in a file that only the user can read and not in the keyring, because a locked keyring
// must not make drafts unreadable. The file has a checksum and a second copy, and each restores the other.
namespace Trellis::InstallationKey
{

// 32 bytes, the same in every run and unrelated to those of another purpose. Safe on any thread; throws FileError.
Bytes For(std::string_view purpose);

}
