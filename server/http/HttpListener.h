#pragma once

#include "server/http/Message.h"

#include <functional>
#include <memory>

namespace Plumvine::Server
{

// Serves HTTP on 127.0.0.1 for as long as it lives. The handler runs on the listener's thread, one request at a time, and must not throw.
class HttpListener
{
public:
    using Handler = std::function<Response(Request const&)>;

    // Port 0 takes a free one. Throws std::runtime_error when the port cannot be had.
    HttpListener(int port, Handler);
    ~HttpListener();

    int Port() const;

private:
    class Acceptor;

    std::unique_ptr<Acceptor> m_acceptor;
};

}
