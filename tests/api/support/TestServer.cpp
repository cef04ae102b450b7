/*
 * Runs a development server for one test and notes what passes through it. Observed puts hooks
 * into the server's options that record requests and mails and use up the failures and losses a
 * test has planned. Hooks and test can run on different threads, so what they share is guarded by
 * m_mutex. Connect points the app's web service and sign-in at this server, and SignIn builds on
 * it.
 */
#include "tests/api/support/TestServer.h"

#include "api/WebServiceHelper.h"
#include "api/account/AccountRepository.h"
#include "api/social/OAuth2.h"
#include "engine/http/HttpClient.h"
#include "engine/platform/Platform.h"
#include "server/seed/Seed.h"
#include "tests/engine/support/Frames.h"

#include <stdexcept>

namespace Plumvine::Testing
{

using namespace Plumvine::Network;
using Corvelle::Network::WebService;

std::string Sample::Password()
{
    return Server::SamplePassword();
}

// The hooks capture this before the server exists. The header declares m_server last, so the
// members they use are made before it and destroyed after it.
TestServer::TestServer(Server::ServerOptions options)
    : m_server(Observed(std::move(options)))
{
}

Server::ServerOptions TestServer::Observed(Server::ServerOptions options)
{
    options.OnRequest = [this](std::string const& line) { return OnRequest(line); };
    // A hook that the caller supplied is moved out before it is replaced, and is still asked when
    // no loss is planned for the line.
    options.DeliversReply = [this, others = std::move(options.DeliversReply)](std::string const& line)
    {
        if (TakeLoss(line))
            return Server::Delivery::Nothing;
        return others ? others(line) : Server::Delivery::Whole;
    };
    options.OnMail = [this](Server::Mail const& mail)
    {
        std::scoped_lock const lock(m_mutex);
        m_mails.push_back(mail);
    };
    return options;
}

std::optional<ErrorCode> TestServer::OnRequest(std::string const& requestLine)
{
    std::scoped_lock const lock(m_mutex);
    m_requests.push_back(requestLine);
    // Takes out a single entry, so two failures planned for a line refuse two requests and let the
    // third through.
    auto const failure = m_failures.extract(requestLine);
    return failure ? std::optional(failure.mapped()) : std::nullopt;
}

bool TestServer::TakeLoss(std::string const& requestLine)
{
    std::unique_lock lock(m_mutex);
    auto const loss = m_losses.extract(requestLine);
    // The callback may send requests to this server, whose hooks lock m_mutex again, so calling it
    // under the lock could hang.
    lock.unlock();
    if (loss)
        loss.mapped()();
    return !loss.empty();
}

void TestServer::LoseNext(std::string requestLine, std::function<void()> meanwhile)
{
    std::scoped_lock const lock(m_mutex);
    // The map holds one loss per line: while one is pending, a second for the same line is not
    // added.
    m_losses.emplace(std::move(requestLine), std::move(meanwhile));
}

ServerConfiguration TestServer::Configuration() const
{
    return m_server.Configuration();
}

Ref<WebService> TestServer::Connect()
{
    // Keeps the present service while the app still points at this server, so SignIn can call
    // Connect each time.
    if (m_webService && WebServiceHelper::GetServerConfiguration().Uri == m_server.Address())
        return m_webService.Get();

    m_webService = Make<WebService>();
    auto const record = [this](int code, std::string const&) { m_globalErrors.push_back(static_cast<ErrorCode>(code)); };
    m_webService->Init({.AppVersion = "1.0.0", .OnGlobalServerError = {m_webService.Get(), record}});
    WebServiceHelper::SetWebService(m_webService.Get());
    WebServiceHelper::SetServerConfiguration(Configuration());
    OAuth2::SetServerConfiguration(Configuration());

    // Stands in for the browser.
    Platform::Get().WebAddressOpened.Connect(m_webService.Get(),
        [host = m_server.Address("/")](std::string_view address)
        {
            // The host ends in a slash, so port 80 does not match port 8080. Pages elsewhere are
            // left for the test to answer.
            if (address.starts_with(host))
                Run(HttpClient::SendAsync({.Address = std::string(address)}));
        });
    return m_webService.Get();
}

AccountModel TestServer::SignIn(std::string const& email)
{
    Connect();
    auto const account = Trellis::Testing::Await(Make<NetworkAccountRepository>()->Login(SocialType::Email, email, Sample::Password(), ""));
    if (!account.IsOk())
        throw std::runtime_error(email + " could not sign in: " + ToString(account.Error()));
    return account.Value();
}

std::vector<ErrorCode> TestServer::TakeGlobalErrors()
{
    return std::exchange(m_globalErrors, {});
}

std::vector<std::string> TestServer::TakeRequests()
{
    std::scoped_lock const lock(m_mutex);
    return std::exchange(m_requests, {});
}

std::vector<Server::Mail> TestServer::Mails() const
{
    std::scoped_lock const lock(m_mutex);
    return m_mails;
}

void TestServer::FailNext(std::string requestLine, ErrorCode code, int times)
{
    std::scoped_lock const lock(m_mutex);
    for (int i = 0; i < times; ++i)
        m_failures.emplace(requestLine, code);
}

void TestServer::StopFailing()
{
    std::scoped_lock const lock(m_mutex);
    // Losses planned with LoseNext stay.
    m_failures.clear();
}

}
