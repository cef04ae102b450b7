/*
 * Keeps one provider sign-in alive at a time; a new one cancels the former.
 */
#include "screens/start/login/ProviderVisit.h"

#include "api/social/OAuth2.h"
#include "engine/tasks/Frame.h"

namespace Plumvine::Screens
{

Task<std::string> ProviderVisit::AskAsync(SocialType provider, CancellationToken token)
{
    constexpr double doubleTapSeconds = 1;
    // A second tap for the same provider after 0.4 seconds returns empty and leaves the first
    // visit running; after 1.2 seconds it starts a new one.
    if (m_awaitedProvider == provider && Time::UnscaledElapsed() - m_startedAt < doubleTapSeconds)
        co_return "";

    auto const visit = m_visit.Restart(token);
    m_awaitedProvider = provider;
    m_startedAt = Time::UnscaledElapsed();
    auto const providerToken = co_await Network::OAuth2::Android::Login(provider, visit);
    // Leaves the awaited provider alone, since a newer visit may have set it.
    if (visit.IsCancelled())
        co_return "";
    m_awaitedProvider.reset();
    co_return providerToken;
}

void ProviderVisit::Abandon()
{
    m_visit.Cancel();
    m_awaitedProvider.reset();
}

}
