#include "api/social/RedirectListener.h"

#include "engine/base/Ascii.h"
#include "engine/http/Url.h"
#include "engine/layout/StyleSheet.h"

#include <fmt/format.h>

#include <array>
#include <cerrno>
#include <netinet/in.h>
#include <sys/socket.h>
#include <system_error>
#include <unistd.h>

namespace Plumvine::Network
{

namespace
{

using namespace Trellis;

constexpr std::string_view path = "/signed-in";
constexpr size_t maxRequestSize = 64 * 1024;
constexpr size_t maxConnections = 16;

// The browser's language need not be the app's.
std::string ClosingPage()
{
    return fmt::format(R"(<!doctype html><meta charset="utf-8"><title>Plumvine</title>
<body style="margin-top: 30vh; background: #{}; color: #{}; font: 20px/1.6 sans-serif; text-align: center">
<p>이 창을 닫고 앱으로 돌아가 주세요.<p>Please close this page and go back to the app.)",
        StyleSheet::Colour("ground").ToHexRgb(), StyleSheet::Colour("white").ToHexRgb());
}

// False when no more will come, or no more is wanted.
bool Receive(int connection, std::string& request)
{
    std::array<char, 4096> buffer{};
    while (request.size() < maxRequestSize)
    {
        auto const count = recv(connection, buffer.data(), buffer.size(), 0);
        if (count <= 0)
            return count < 0 && (errno == EAGAIN || errno == EINTR);
        request.append(buffer.data(), count);
    }
    return false;
}

std::optional<RedirectListener::Fields> Answer(int connection, std::string_view request)
{
    auto const words = SplitWords(request.substr(0, request.find('\r')));
    auto const isRedirect = words.size() == 3 && words[0] == "GET" && words[1].starts_with(fmt::format("{}?", path));
    auto const page = isRedirect ? ClosingPage() : "";
    auto const reply = fmt::format("HTTP/1.1 {}\r\nContent-Type: text/html\r\nContent-Length: {}\r\nConnection: close\r\n\r\n{}",
        isRedirect ? "200 OK" : "404 Not Found", page.size(), page);
    send(connection, reply.data(), reply.size(), MSG_NOSIGNAL);
    return isRedirect ? std::optional(Url::ParseQuery(words[1].substr(path.size() + 1))) : std::nullopt;
}

}

RedirectListener::RedirectListener()
    : m_socket(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0))
{
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    auto* const anyAddress = reinterpret_cast<sockaddr*>(&address);
    socklen_t size = sizeof address;
    if (bind(m_socket, anyAddress, size) != 0 || listen(m_socket, maxConnections) != 0 || getsockname(m_socket, anyAddress, &size) != 0)
    {
        auto const error = errno;
        close(m_socket);
        throw std::system_error(error, std::generic_category(), "no loopback port for the sign-in");
    }
    m_address = fmt::format("http://127.0.0.1:{}{}", ntohs(address.sin_port), path);
}

RedirectListener::~RedirectListener()
{
    for (auto const& [connection, request] : m_connections)
        close(connection);
    close(m_socket);
}

std::optional<RedirectListener::Fields> RedirectListener::Poll()
{
    if (m_connections.size() < maxConnections)
    {
        if (auto const connection = accept4(m_socket, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC); connection >= 0)
            m_connections.emplace(connection, "");
    }

    std::optional<Fields> fields;
    for (auto entry = m_connections.begin(); entry != m_connections.end() && !fields;)
    {
        auto& [connection, request] = *entry;
        auto const isOpen = Receive(connection, request);
        auto const isWhole = request.find("\r\n\r\n") != std::string::npos;
        if (isWhole)
            fields = Answer(connection, request);
        if (isOpen && !isWhole)
        {
            ++entry;
            continue;
        }
        close(connection);
        entry = m_connections.erase(entry);
    }
    return fields;
}

}
