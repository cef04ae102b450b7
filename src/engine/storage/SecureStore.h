#pragma once

#include "engine/tasks/Task.h"

#include <memory>
#include <optional>
#include <string>

namespace Trellis
{

class Keyring;

// Passwords, in the desktop's keyring. Where there is none, or it stays locked, they are not kept: no file ever holds one.
// A run with a user folder of its own (Paths::SetUserFolder) leaves the desktop's keyring alone.
namespace SecureStore
{

Task<std::optional<std::string>> ReadAsync(std::string name, CancellationToken = {});

// Replaces the entry. False when the secret could not be kept.
Task<bool> WriteAsync(std::string name, std::string secret);

// False when the keyring could not be used.
Task<bool> EraseAsync(std::string name);

// Holds until Shutdown.
void SetKeyring(std::shared_ptr<Keyring>);

}

}
