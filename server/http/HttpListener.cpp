/*
 * Runs a small HTTP server on the loopback address with Boost.Asio and Beast. One thread runs all
 * of it, so accepting, reading, the handler and writing take turns and need no locks, but a slow
 * handler holds up every connection. A connection reads a request, calls the handler, waits until
 * the response is due, writes it and reads again while it is kept alive. Its callbacks own it, so
 * it closes once none is pending.
 */
#include "server/http/HttpListener.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http/parser.hpp>
#include <boost/beast/http/read.hpp>
#include <boost/beast/http/string_body.hpp>
#include <boost/beast/http/write.hpp>
#include <fmt/format.h>

#include <optional>
#include <sstream>
#include <thread>

namespace Plumvine::Server
{

namespace
{

namespace asio = boost::asio;
namespace http = boost::beast::http;
using boost::system::error_code;
using Tcp = asio::ip::tcp;

// 32 shifted left by 20 is 33,554,432 bytes, or 32 MiB; a larger body is answered with 413.
constexpr uint64_t maxBodySize = uint64_t{32} << 20;
constexpr size_t maxHeaderSize = 8192;

Request ToRequest(http::request<http::string_body> message)
{
    std::string const target(message.target());
    // "/a?b=c" splits into "/a" and "b=c". Without a question mark the whole target is the path.
    // Nothing is decoded here.
    auto const queryStart = target.find('?');
    Request request{
        .Method = std::string(message.method_string()),
        .Path = target.substr(0, queryStart),
        .Query = queryStart == std::string::npos ? "" : target.substr(queryStart + 1),
        .Body = std::move(message.body()),
    };
    for (auto const& field : message)
        request.Headers.Add(std::string(field.name_string()), std::string(field.value()));
    return request;
}

// Lives as long as one of its reads or writes is under way.
class Connection : public std::enable_shared_from_this<Connection>
{
public:
    Connection(Tcp::socket socket, HttpListener::Handler const& handler)
        : m_socket(std::move(socket))
        , m_timer(m_socket.get_executor())
        , m_handler(handler)
    {
    }

    // A parser serves one message, so each read makes a new one. The buffer is kept, since it may
    // already hold the start of the next request. The connection must be owned by a shared_ptr by
    // now, which rules out a call from the constructor.
    void Read()
    {
        m_parser.emplace().body_limit(maxBodySize);
        http::async_read(m_socket, m_buffer, *m_parser, [self = shared_from_this()](error_code error, size_t) { self->OnRead(error); });
    }

private:
    void OnRead(error_code error)
    {
        // The client closed the connection between two requests, so there is nobody to answer.
        if (error == http::error::end_of_stream)
            return;
        // Read before release moves the message out of the parser. After an error the connection
        // always closes, because the rest of the stream can't be relied on to start at a new
        // request.
        auto const staysOpen = !error && m_parser->keep_alive();
        if (error)
            Write({.Status = error == http::error::body_limit ? 413 : 400}, staysOpen);
        else
            WriteWhenDue(m_handler(ToRequest(m_parser->release())), staysOpen);
    }

    void WriteWhenDue(Response response, bool staysOpen)
    {
        // A response without IsDue goes out at once. Otherwise it is asked again every millisecond
        // through the timer, since sleeping would stop the only thread.
        if (!response.IsDue || response.IsDue())
            return Write(std::move(response), staysOpen);
        m_timer.expires_after(std::chrono::milliseconds(1));
        m_timer.async_wait([self = shared_from_this(), response = std::move(response), staysOpen](error_code) mutable
            { self->WriteWhenDue(std::move(response), staysOpen); });
    }

    void Write(Response response, bool staysOpen)
    {
        // Starting no further operation drops the last owner, so the client sees the connection
        // close without an answer.
        if (response.Delivery == Delivery::Nothing)
            return;

        // A redirect repeats what its request said, and the library throws at a header that is too long.
        if (std::ranges::any_of(response.Headers, [](auto const& header) { return header.Value.size() > maxHeaderSize; }))
            response = {.Status = 400};
        m_message = {};
        m_message.result(response.Status);
        m_message.keep_alive(staysOpen);
        // Insert keeps headers that share a name, such as several Set-Cookie lines, where set
        // would leave only the last.
        for (auto const& [name, value] : response.Headers)
            m_message.insert(name, value);
        m_message.body() = std::move(response.Body);
        m_message.prepare_payload();
        if (response.Delivery != Delivery::Whole)
            return WriteHalf(response.Delivery);
        http::async_write(m_socket, m_message,
            [self = shared_from_this(), staysOpen](error_code error, size_t)
            {
                if (!error && staysOpen)
                    self->Read();
            });
    }

    // Whoever lets the connection go closes it.
    void WriteHalf(Delivery delivery)
    {
        // The larger half is cut: a body of 5 bytes loses 3 and keeps 2. Content-Length still says
        // 5, so the client can tell that some are missing.
        auto const cut = m_message.body().size() - m_message.body().size() / 2;
        if (delivery == Delivery::HalfWithoutLength)
        {
            // Without a length the end of the connection marks the end of the body, so the client
            // takes the half for the whole.
            m_message.erase(http::field::content_length);
            m_message.keep_alive(false);
        }
        auto const text = std::make_shared<std::string>((std::ostringstream() << m_message).str());
        text->resize(text->size() - cut);
        // The callback holds the text because an asio buffer only points to it.
        asio::async_write(m_socket, asio::buffer(*text), [self = shared_from_this(), text](error_code, size_t) {});
    }

    Tcp::socket m_socket;
    asio::steady_timer m_timer;
    // Refers to the Acceptor's handler, which is declared before the context there and so outlives
    // the connections held by its callbacks.
    HttpListener::Handler const& m_handler;
    boost::beast::flat_buffer m_buffer;
    std::optional<http::request_parser<http::string_body>> m_parser;
    http::response<http::string_body> m_message;
};

}

class HttpListener::Acceptor
{
public:
    Acceptor(int port, Handler handler)
        : m_handler(std::move(handler))
        , m_socket(m_context, {asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(port)})
        , m_port(m_socket.local_endpoint().port())
    {
        // Must come before the thread starts: run returns at once when there is no work waiting.
        Accept();
        m_thread = std::jthread([this] { m_context.run(); });
    }

    ~Acceptor() { m_context.stop(); }

    int Port() const { return m_port; }

private:
    void Accept()
    {
        m_socket.async_accept(
            [this](error_code error, Tcp::socket socket)
            {
                if (!error)
                {
                    std::ignore = socket.set_option(Tcp::no_delay(true), error);
                    std::make_shared<Connection>(std::move(socket), m_handler)->Read();
                }
                // Accepts again even after an error, so one failed connection does not end the
                // listening.
                Accept();
            });
    }

    Handler m_handler;
    asio::io_context m_context{1};
    Tcp::acceptor m_socket;
    int m_port;
    // Declared last so that it is destroyed first: after the stop it joins the thread while the
    // context and the handler still exist.
    std::jthread m_thread;
};

HttpListener::HttpListener(int port, Handler handler)
{
    try
    {
        m_acceptor = std::make_unique<Acceptor>(port, std::move(handler));
    }
    catch (boost::system::system_error const& error)
    {
        throw std::runtime_error(fmt::format("cannot listen on port {}: {}", port, error.code().message()));
    }
}

// Defined here because destroying the Acceptor needs its full type.
HttpListener::~HttpListener() = default;

int HttpListener::Port() const
{
    return m_acceptor->Port();
}

}
