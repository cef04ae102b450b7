/*
 * Serves scripted HTTP replies over real sockets. One thread accepts connections and gives each a
 * thread of its own, which reads one request, records it, picks the reply and closes the
 * connection. Scripts, handler and recorded requests are shared between these threads and the test
 * under m_mutex. A single stop token, polled in each wait for input, ends them all when the server
 * is destroyed.
 */
#include "tests/engine/support/ScriptedServer.h"

#include "engine/base/Ascii.h"
#include "engine/base/Guards.h"

#include <fmt/format.h>

#include <array>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace Trellis::Testing
{

namespace
{

bool WaitForInput(int socket, std::stop_token const& stop)
{
    pollfd watched{.fd = socket, .events = POLLIN};
    while (!stop.stop_requested())
    {
        // Waits 10 ms at a time, so that a stop is noticed soon even when nothing arrives.
        if (poll(&watched, 1, 10) > 0)
            return true;
    }
    return false;
}

bool ReceiveMore(int connection, std::string& text, std::stop_token const& stop)
{
    std::array<char, 16384> buffer;
    // A stop, a closed connection and a failed read all come out as no more input, and the caller
    // gives up on the request.
    auto const count = WaitForInput(connection, stop) ? recv(connection, buffer.data(), buffer.size(), 0) : 0;
    if (count > 0)
        text.append(buffer.data(), static_cast<size_t>(count));
    return count > 0;
}

std::optional<ScriptedServer::Request> Receive(int connection, std::stop_token const& stop)
{
    std::string text;
    while (text.find("\r\n\r\n") == std::string::npos)
    {
        if (!ReceiveMore(connection, text, stop))
            return std::nullopt;
    }
    auto const headEnd = text.find("\r\n\r\n");
    auto const lines = Split(std::string_view(text).substr(0, headEnd), '\n');
    auto const words = SplitWords(lines.front());
    // A read may bring part of the body along with the head, so what follows the blank line
    // already counts towards the body. The 4 skips the blank line's two line ends.
    ScriptedServer::Request request{
        .Method = std::string(words.at(0)), .Target = std::string(words.at(1)), .Body = text.substr(headEnd + 4)};
    for (auto const line : std::span(lines).subspan(1))
        request.Headers.AddLine(line);

    // A missing or unreadable length counts as 0, so no body is waited for.
    auto const length = ParseNumber<size_t>(request.Headers.Find("Content-Length").value_or("")).value_or(0);
    while (request.Body.size() < length)
    {
        if (!ReceiveMore(connection, request.Body, stop))
            return std::nullopt;
    }
    return request;
}

void Send(int connection, ScriptedServer::Reply reply)
{
    // A length set by the test stays, even a false one, which lets a test play a body that is cut
    // short.
    if (reply.End != ScriptedServer::Ending::AnswerWithoutLength && !reply.Headers.Find("Content-Length"))
        reply.Headers.Add("Content-Length", std::to_string(reply.Body.size()));
    auto text = fmt::format("HTTP/1.1 {0} Reason {0}\r\nConnection: close\r\n", reply.Status);
    for (auto const& [name, value] : reply.Headers)
        text += fmt::format("{}: {}\r\n", name, value);
    text += "\r\n" + reply.Body;

    // A client that has stopped reading must not hold up the end of the test.
    timeval const patience{.tv_sec = 10};
    setsockopt(connection, SOL_SOCKET, SO_SNDTIMEO, &patience, sizeof patience);
    // Without MSG_NOSIGNAL, a client that has already closed would end the whole test process with
    // SIGPIPE.
    send(connection, text.data(), text.size(), MSG_NOSIGNAL);
}

}

ScriptedServer::ScriptedServer()
    : m_listener(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0))
{
    // The port stays 0, so the system picks a free one; getsockname then writes it back into the
    // same struct.
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    auto* const anyAddress = reinterpret_cast<sockaddr*>(&address);
    if (bind(m_listener, anyAddress, size) != 0 || listen(m_listener, SOMAXCONN) != 0 || getsockname(m_listener, anyAddress, &size) != 0)
        throw std::runtime_error("cannot listen on the loopback interface");
    m_port = ntohs(address.sin_port);
    // Started last, since the thread uses the listener.
    m_thread = std::jthread([this](std::stop_token const& stop) { Accept(stop); });
}

ScriptedServer::~ScriptedServer()
{
    m_thread.request_stop();
    // The accepting thread polls the listener, so it must have ended before the socket is closed.
    m_thread.join();
    close(m_listener);
}

std::string ScriptedServer::Address(std::string_view target) const
{
    return fmt::format("http://127.0.0.1:{}{}", m_port, target);
}

void ScriptedServer::On(std::string target, std::vector<Reply> replies)
{
    std::scoped_lock const lock(m_mutex);
    m_scripts[std::move(target)] = std::move(replies);
}

void ScriptedServer::On(std::string target, Reply reply)
{
    On(std::move(target), std::vector{std::move(reply)});
}

void ScriptedServer::OnAnyOther(Handler handler)
{
    std::scoped_lock const lock(m_mutex);
    m_handler = std::move(handler);
}

std::vector<ScriptedServer::Request> ScriptedServer::Requests() const
{
    std::scoped_lock const lock(m_mutex);
    return m_requests;
}

std::vector<std::string> ScriptedServer::RequestLines() const
{
    std::vector<std::string> lines;
    for (auto const& request : Requests())
        lines.push_back(request.Method + ' ' + request.Target);
    return lines;
}

void ScriptedServer::Accept(std::stop_token const& stop)
{
    // Leaving the function joins these threads. They get the server's stop token, so the join need
    // not wait for a silent client.
    std::vector<std::jthread> connections;
    while (WaitForInput(m_listener, stop))
    {
        if (auto const connection = accept4(m_listener, nullptr, nullptr, SOCK_CLOEXEC); connection >= 0)
            connections.emplace_back([this, connection, stop] { Serve(connection, stop); });
    }
}

void ScriptedServer::Serve(int connection, std::stop_token const& stop)
{
    auto const closing = Finally([connection] { close(connection); });
    auto const request = Receive(connection, stop);
    if (!request)
        return;
    auto reply = ReplyTo(*request);
    if (reply.End == Ending::Hang)
        WaitForInput(connection, stop);
    else if (reply.End != Ending::Drop)
        Send(connection, std::move(reply));
}

ScriptedServer::Reply ScriptedServer::ReplyTo(Request const& request)
{
    // Held through the handler too, which therefore must not call On or Requests: the mutex is not
    // recursive.
    std::scoped_lock const lock(m_mutex);
    m_requests.push_back(request);
    auto const script = m_scripts.find(request.Target);
    if (script == m_scripts.end())
        return m_handler ? m_handler(request) : Reply{.Status = 404};

    auto& replies = script->second;
    // The last reply is never erased: a script of A, B answers A, B, B. An empty script throws
    // here.
    auto reply = replies.at(0);
    if (replies.size() > 1)
        replies.erase(replies.begin());
    return reply;
}

}
