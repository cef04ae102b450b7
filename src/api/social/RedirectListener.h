#pragma once

#include <map>
#include <optional>
#include <string>

namespace Plumvine::Network
{

// A free loopback port at which a browser delivers a provider's answer. It never blocks.
class RedirectListener
{
public:
    using Fields = std::map<std::string, std::string>;

    // Throws std::system_error when no port can be had.
    RedirectListener();
    RedirectListener(RedirectListener const&) = delete;
    RedirectListener& operator=(RedirectListener const&) = delete;
    ~RedirectListener();

    std::string const& Address() const { return m_address; }

    // The query of the redirect, once it has come. The browser is then told to go back to the app.
    std::optional<Fields> Poll();

private:
    int m_socket = -1;
    std::string m_address;

    // What each has sent so far. Browsers open connections ahead of need, and ask for icons too.
    std::map<int, std::string> m_connections;
};

}
