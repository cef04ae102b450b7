#pragma once

#include <memory>
#include <optional>
#include <string>

namespace Trellis
{

// Where the secure store keeps its secrets. Reading and writing run on another thread, may wait for the user, and throw on failure.
class Keyring
{
public:
    virtual ~Keyring() = default;

    virtual std::optional<std::string> Read(std::string const& name) = 0;
    virtual void Write(std::string const& name, std::string const& secret) = 0;
    virtual void Erase(std::string const& name) = 0;

    // Called on the main thread when the program ends: whatever still waits is asked to give up.
    virtual void Close() {}
};

std::shared_ptr<Keyring> MakeDesktopKeyring();

}
