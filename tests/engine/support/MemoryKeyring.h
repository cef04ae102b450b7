/*
 * Keeps secrets in a map that dies with the object, in place of a real keyring. One mutex guards
 * each access, because a store may call from a thread other than the test's.
 */
#pragma once

#include "engine/storage/Keyring.h"

#include <map>
#include <mutex>

namespace Trellis::Testing
{

// For SecureStore::SetKeyring, in a test in which passwords are kept.
class MemoryKeyring final : public Keyring
{
public:
    std::optional<std::string> Read(std::string const& name) override
    {
        std::scoped_lock const lock(m_mutex);
        auto const found = m_secrets.find(name);
        // The secret is copied while the lock is held; an unknown name gives nullopt.
        return found == m_secrets.end() ? std::nullopt : std::optional(found->second);
    }

    void Write(std::string const& name, std::string const& secret) override
    {
        std::scoped_lock const lock(m_mutex);
        m_secrets[name] = secret;
    }

    void Erase(std::string const& name) override
    {
        std::scoped_lock const lock(m_mutex);
        // Erasing an unknown name changes nothing.
        m_secrets.erase(name);
    }

private:
    std::mutex m_mutex;
    std::map<std::string, std::string> m_secrets;
};

}
