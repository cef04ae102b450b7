/*
 * Runs the development server as a program until SIGTERM, SIGINT or SIGHUP ends it. Serve reads
 * the arguments in pairs through ReadOption, blocks those signals, constructs the server, writes
 * the configuration file if one is asked for and then waits. The exit code is 2 for bad arguments
 * and 1 for an exception.
 */
#include "engine/base/Ascii.h"
#include "foundation/settings/BuildConfiguration.h"
#include "server/DevelopmentServer.h"

#include <fmt/format.h>

#include <chrono>
#include <csignal>
#include <cstdio>
#include <span>

namespace
{

using namespace Plumvine;
using namespace Plumvine::Server;

using Clock = std::chrono::steady_clock;

constexpr int defaultPort = 7770;

constexpr auto usage = R"(usage: plumvine-server [--port NUMBER] [--state FILE] [--ticket-use-method METHOD] [--delay MILLISECONDS]
                       [--write-configuration FILE [--content-source FOLDER]]
  --port                on 127.0.0.1; 7770 unless given, 0 takes a free one
  --state               keeps every change; without it the server forgets all at its end
  --ticket-use-method   Individual, General or PremiumPass
  --delay               how long each reply takes
  --write-configuration once the server listens, writes the file with which the app uses it
  --content-source      goes into that file: where plumvine-publish has put the content
)";

struct Options : ServerOptions
{
    Path ConfigurationFile;
    Path ContentSource;
};

// False for an unknown name or an unfit value. The options may have changed by then, but Serve
// stops without using them.
bool ReadOption(Options& options, std::string_view name, std::string_view value)
{
    if (name == "--port")
    {
        auto const port = ParseNumber<uint16_t>(value);
        options.Port = port.value_or(0);
        return port.has_value();
    }
    if (name == "--delay")
    {
        auto const delay = ParseNumber<uint16_t>(value);
        // The outer function fixes a deadline at each call, the inner one tells whether it has
        // passed: with 250, a call is due 250 ms later. uint16_t limits the delay to 65535.
        options.DelaysReply = [delay = std::chrono::milliseconds(delay.value_or(0))](std::string const&)
        { return [due = Clock::now() + delay] { return Clock::now() >= due; }; };
        return delay.has_value();
    }
    for (auto const& [option, path] : {std::pair("--state", &options.StateFile), {"--write-configuration", &options.ConfigurationFile},
             {"--content-source", &options.ContentSource}})
    {
        if (name == option)
        {
            *path = std::filesystem::absolute(value);
            return true;
        }
    }
    // Any name not matched above gets here, so the name is checked along with the value.
    options.TicketUseMethod = ParseEnumIgnoringCase<TicketUseMethod>(value);
    return name == "--ticket-use-method" && options.TicketUseMethod.value_or(TicketUseMethod::None) != TicketUseMethod::None;
}

void PrintLine(std::string const& line)
{
    fmt::print("{}\n", line);
    // Output to a pipe or a file is buffered in blocks, so without the flush a waiting reader
    // would see the line late.
    std::fflush(stdout);
}

int Serve(std::span<char*> arguments)
{
    Options options{{
        .Port = defaultPort,
        .OnMail = [](Mail const& mail) { PrintLine(fmt::format("Mail to {}: {} {}", mail.Recipient, mail.Subject, mail.Link)); },
    }};
    for (size_t i = 0; i < arguments.size(); i += 2)
    {
        if (i + 1 == arguments.size() || !ReadOption(options, arguments[i], arguments[i + 1]))
        {
            fmt::print(stderr, "{}", usage);
            return 2;
        }
    }

    // Blocked before the server's thread exists, which inherits the mask: so they reach sigwait alone.
    sigset_t endings;
    sigemptyset(&endings);
    for (auto const signal : {SIGTERM, SIGINT, SIGHUP})
        sigaddset(&endings, signal);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);
    // Writing to a connection that the client has closed would otherwise end the process.
    std::signal(SIGPIPE, SIG_IGN);

    DevelopmentServer const server(options);
    // The file is written before the line below, so whoever waits for that line finds it complete.
    if (!options.ConfigurationFile.empty())
        BuildConfiguration{.Server = server.Configuration(), .ContentSource = options.ContentSource}.Write(options.ConfigurationFile);
    PrintLine("Listening on " + server.Address());
    int received = 0;
    // A signal that came during the start is still pending and ends the wait at once. sigwait
    // gives 0 on success, which becomes the exit code, and the server is destroyed on the way out.
    return sigwait(&endings, &received);
}

}

int main(int count, char** arguments)
{
    try
    {
        return Serve(std::span(arguments, count).subspan(1));
    }
    catch (std::exception const& error)
    {
        std::fprintf(stderr, "plumvine-server: %s\n", error.what());
        return 1;
    }
}
