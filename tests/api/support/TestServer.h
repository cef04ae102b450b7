#pragma once

#include "api/ApiRequest.h"
#include "foundation/net/WebService.h"
#include "foundation/settings/ServerConfiguration.h"
#include "models/account/AccountModel.h"
#include "server/DevelopmentServer.h"

#include <cstdint>
#include <map>
#include <mutex>
#include <string>
#include <vector>

namespace Plumvine::Testing
{

// What the sample library holds; server/README.md tells more.
namespace Sample
{

inline std::string const haru = "haru.reads@example.com"; // Has coins, tickets, passes and a history.
inline std::string const newReader = "new.reader@example.com"; // Has nothing, and has not verified the address.
inline std::string const yunseul = "yunseul@example.com"; // A professional author: she wrote the rain novel.

std::string Password();

// The first three have four episodes, of which the paid ones give three away. The others have one.
constexpr int64_t rainNovel = 1; // ExclusivePaid
constexpr int64_t palaceNovel = 4; // SharedPaid
constexpr int64_t roofNovel = 9; // Free
constexpr int64_t moonNovel = 2; // Free and completed
constexpr int64_t forestNovel = 5; // For adults
constexpr int64_t knightNovel = 6; // PremiumPass

constexpr int64_t Episode(int64_t novelId, int part)
{
    return novelId * 100 + part;
}

}

// A development server with the sample library, for the length of one test:
//     TestServer server;
//     server.SignIn(Sample::haru);
// A test that starts the whole app gives it Configuration() and calls neither Connect nor SignIn.
class TestServer
{
public:
    explicit TestServer(Server::ServerOptions = {});

    // The server's address, also as that of the three sign-in providers.
    ServerConfiguration Configuration() const;

    // Makes a web service and hands it to WebServiceHelper; once. Call it again after Shutdown.
    Ref<Corvelle::Network::WebService> Connect();

    // Connects, and signs in through the account repository. Throws when that fails.
    AccountModel SignIn(std::string const& email = Sample::haru);

    // What would have opened the global error dialog since the last call.
    std::vector<ErrorCode> TakeGlobalErrors();

    // Such as "GET /setting", in order of arrival since the last call.
    std::vector<std::string> TakeRequests();

    std::vector<Server::Mail> Mails() const;

    // Refuses the next requests that have this line.
    void FailNext(std::string requestLine, ErrorCode = ErrorCode::INVALID_PARAM, int times = 1);
    void StopFailing();

    // Carries the next request with this line out, and sends no reply. What another device does meanwhile runs on the server's thread.
    void LoseNext(std::string requestLine, std::function<void()> meanwhile = [] {});

    // Address, Stop, Start, Set and Snapshot.
    Server::DevelopmentServer* operator->() { return &m_server; }

private:
    Server::ServerOptions Observed(Server::ServerOptions);
    std::optional<ErrorCode> OnRequest(std::string const& requestLine);
    bool TakeLoss(std::string const& requestLine);

    mutable std::mutex m_mutex;
    std::vector<std::string> m_requests;
    std::vector<Server::Mail> m_mails;
    std::multimap<std::string, ErrorCode> m_failures;
    std::map<std::string, std::function<void()>> m_losses;

    std::vector<ErrorCode> m_globalErrors;
    Owned<Corvelle::Network::WebService> m_webService;
    Server::DevelopmentServer m_server;
};

}
