#pragma once

#include "engine/storage/Paths.h"
#include "engine/tasks/Task.h"
#include "server/DevelopmentServer.h"
#include "tools/programs/SlowReplies.h"

#include <map>
#include <mutex>
#include <set>

namespace Plumvine
{

struct LocalAppOptions
{
    Plumvine::TicketUseMethod TicketUseMethod = TicketUseMethod::PremiumPass;
    bool DownloadsContent = false; // Else the project's content is read in place.
};

class SignInRefused : public std::runtime_error
{
public:
    using runtime_error::runtime_error;
};

// The real app with a development server of its own, for journeys, tests and benchmarks. The caller gives the app a user folder and steps
// the frames. Server and files outlast Shutdown, so the app can be launched again.
class LocalApp
{
public:
    // The folder takes the published content, the configuration and the state of a stopped server.
    explicit LocalApp(Path folder, LocalAppOptions const& = {});

    void Launch() const;

    // These leave on the device what an earlier run would have, and shut the engine down: the sign-in of a sample account, so that the
    // next launch needs no login, and the published content.
    void RememberSignIn(std::string const& email) const;
    void DownloadContent() const;

    // The download of a cut bundle fails halfway, until the content is published again.
    void CutBundle(std::string_view name) const;
    void PublishContent() const;

    // The class of the scene on view; empty before there is one.
    static std::string_view SceneName();

    // A stopped server is gone. The next one has the same port and knows what its file holds, which is written from the first stop on.
    Server::DevelopmentServer& RunningServer() const;
    void StopServer();
    void StartServer();

    // For lists of several pages: free novels "견본 1", "견본 2" and so on, each older than the one before and than the sample library.
    void PublishCopies(int count) const;

    // Copies the novel's last episode, with its lines, until the novel has so many.
    void Serialise(int64_t novelId, int episodeCount) const;

    // For the next request of this form, such as "GET /setting": the server refuses it, or carries it out and loses some of the reply.
    static constexpr auto anyRequest = "*";
    void FailNext(std::string requestLine, ErrorCode);
    void LoseNextReply(std::string requestLine, Server::Delivery = Server::Delivery::Nothing);
    void ForgetFailures();

    // How many calls the app has made that do more than read. A read that fails counts, too: the change that it was to prepare never comes.
    int ChangeCount();

    // The server takes its time over these. Whoever steps the frames passes that time.
    SlowReplies& Slowness() const { return m_slowness; }

    // Empty before the server has sent a mail.
    std::string LastMailLink();

    // Brings the sample library back.
    void ResetServer();

    Path ConfigurationFile() const { return m_folder / "configuration.json"; }
    Path ContentSource() const { return m_folder / "content"; }

private:
    std::optional<ErrorCode> TakeFailure(std::string const& requestLine);
    Server::Delivery TakeLoss(std::string const& requestLine);
    void KeepMail(Server::Mail const&);

    template<class T>
    T RunToEnd(Task<T>) const;

    Path m_folder;
    Server::ServerOptions m_serverOptions;
    mutable SlowReplies m_slowness;
    std::mutex m_mutex; // The server uses the next four on its own thread.
    std::multimap<std::string, ErrorCode> m_failures;
    std::multimap<std::string, Server::Delivery> m_losses;
    std::string m_lastMailLink;
    int m_changeCount = 0;
    std::unique_ptr<Server::DevelopmentServer> m_server;
};

}
