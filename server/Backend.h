#pragma once

#include "server/Routes.h"

#include <mutex>

namespace Plumvine::Server
{

// Owns the state and runs each request as a transaction: all of its changes are saved and take effect, or none. Safe on any thread.
class Backend
{
public:
    explicit Backend(ServerOptions);

    Response Answer(Request const&, std::string const& host);

    void Set(std::string_view path, Json const& value);
    Json Snapshot() const;

private:
    Response AnswerAtOnce(Request const&, std::string const& host);
    Response Transact(Request const&, std::string const& host);
    void Commit(State);

    ServerOptions m_options;
    Routes m_routes;
    mutable std::mutex m_mutex;
    State m_state;
};

}
