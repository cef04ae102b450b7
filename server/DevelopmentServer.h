#pragma once

#include "engine/json/Json.h"
#include "foundation/settings/ServerConfiguration.h"
#include "server/ServerOptions.h"

#include <atomic>
#include <memory>
#include <string>

namespace Plumvine::Server
{

class Backend;
class HttpListener;

// Answers the app on loopback, from a thread of its own. See server/README.md.
class DevelopmentServer
{
public:
    // Listens when it returns. Throws std::runtime_error when the port is taken or the state file cannot be read.
    explicit DevelopmentServer(ServerOptions = {});
    ~DevelopmentServer();

    int Port() const { return m_port; }

    // "http://127.0.0.1:PORT" and the target.
    std::string Address(std::string_view target = {}) const;

    // For an app that is to use this server, also in the place of the three sign-in providers.
    ServerConfiguration Configuration() const;

    // A stopped server refuses connections. It starts again on the same port, with the state that it had.
    void Stop();
    void Start();

    // What POST /dev/set does, such as Set("/users/haru.reads@example.com/wallet/coins", 0). The names are those of store/State.h with a
    // small first letter. Throws std::runtime_error for a path or a value that does not fit.
    void Set(std::string_view path, Json const& value);

    // All of the state, as it is saved.
    Json Snapshot() const;

private:
    std::unique_ptr<Backend> m_backend;
    std::unique_ptr<HttpListener> m_listener;
    std::atomic<int> m_port;
};

}
