#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Object.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/AccountEnums.h"

#include <optional>
#include <string>

namespace Plumvine::Screens
{

// Sends the user to a provider's sign-in page. A browser tells neither that the page came up nor that it was closed, so waiting for one
// holds no tap back: a new visit takes the place of the former, whose answer then counts for nothing.
class ProviderVisit final : public Object
{
public:
    // The provider's token. Empty when it gave none, when the visit was abandoned, and for the second tap of a double tap.
    Task<std::string> AskAsync(SocialType provider, CancellationToken);
    void Abandon();

private:
    CancellationTokenSource m_visit;
    std::optional<SocialType> m_awaitedProvider;
    double m_startedAt = 0;
};

}
