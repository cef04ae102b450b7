#pragma once

#include "engine/http/HttpHeaders.h"

#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace Trellis::Testing
{

// An HTTP server on a free loopback port that answers as a test tells it to, and 404 where it was told nothing.
class ScriptedServer
{
public:
    struct Request
    {
        std::string Method;
        std::string Target;
        HttpHeaders Headers;
        std::string Body;
    };

    enum class Ending
    {
        Answer,
        AnswerWithoutLength, // Only the end of the connection ends the body.
        Drop, // Closes the connection without a word.
        Hang, // Says nothing until the client gives up.
    };

    struct Reply
    {
        int Status = 200;
        std::string Body;
        HttpHeaders Headers; // A Content-Length here replaces the true one.
        Ending End = Ending::Answer;
    };

    // Runs on a thread of the server, one call at a time.
    using Handler = std::function<Reply(Request const&)>;

    ScriptedServer();
    ~ScriptedServer();

    // "http://127.0.0.1:PORT" and the target.
    std::string Address(std::string_view target = {}) const;

    // The replies are given in turn, and the last one from then on.
    void On(std::string target, std::vector<Reply>);
    void On(std::string target, Reply);
    void OnAnyOther(Handler);

    std::vector<Request> Requests() const;

    // Such as "GET /novel", in order of arrival.
    std::vector<std::string> RequestLines() const;

private:
    void Accept(std::stop_token const&);
    void Serve(int connection, std::stop_token const&);
    Reply ReplyTo(Request const&);

    int m_listener = -1;
    int m_port = 0;
    mutable std::mutex m_mutex;
    std::map<std::string, std::vector<Reply>> m_scripts;
    Handler m_handler;
    std::vector<Request> m_requests;
    std::jthread m_thread;
};

}
