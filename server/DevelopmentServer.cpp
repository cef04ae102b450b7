#include "server/DevelopmentServer.h"

#include "server/Backend.h"
#include "server/http/HttpListener.h"

#include <fmt/format.h>

namespace Plumvine::Server
{

DevelopmentServer::DevelopmentServer(ServerOptions options)
    : m_port(options.Port)
{
    m_backend = std::make_unique<Backend>(std::move(options));
    Start();
}

DevelopmentServer::~DevelopmentServer()
{
    Stop();
}

std::string DevelopmentServer::Address(std::string_view target) const
{
    return fmt::format("http://127.0.0.1:{}{}", Port(), target);
}

ServerConfiguration DevelopmentServer::Configuration() const
{
    // The providers take any client and any secret.
    auto const provider = [this](std::string const& name)
    {
        auto const address = Address("/auth/dev/" + name);
        return OAuth2Configuration{address + "/authorize", address + "/token", "any-client", "any-secret"};
    };
    return {
        .Name = "Development", .Uri = Address(), .Google = provider("google"), .Kakao = {provider("kakao")}, .Naver = provider("naver")};
}

void DevelopmentServer::Stop()
{
    m_listener.reset();
}

void DevelopmentServer::Start()
{
    if (m_listener)
        return;
    m_listener = std::make_unique<HttpListener>(m_port, [this](Request const& request) { return m_backend->Answer(request, Address()); });
    m_port = m_listener->Port();
}

void DevelopmentServer::Set(std::string_view path, Json const& value)
{
    m_backend->Set(path, value);
}

Json DevelopmentServer::Snapshot() const
{
    return m_backend->Snapshot();
}

}
