#include "engine/tasks/Cancellation.h"

#include "engine/base/Errors.h"
#include "engine/base/IntrusiveList.h"
#include "engine/base/Log.h"

#include <atomic>
#include <utility>
#include <vector>

namespace Trellis
{

struct Detail::CancellationCallback : ListLink
{
    std::function<void()> Function;
    std::shared_ptr<CancellationState> State; // A linked source must go on listening for as long as somebody listens to it.
};

struct Detail::CancellationState : std::enable_shared_from_this<CancellationState>
{
    std::atomic<bool> IsCancelled = false;
    IntrusiveList<CancellationCallback> Callbacks;
    std::vector<CancellationRegistration> Links;

    void Cancel()
    {
        if (IsCancelled.exchange(true))
            return;
        auto const keep = shared_from_this();
        while (auto* const callback = Callbacks.PopFront())
        {
            // Cancelling happens in destructors, and one failing callback must not keep the others from running.
            try
            {
                std::exchange(callback->Function, nullptr)();
            }
            catch (...)
            {
                Log::Error("A cancellation callback failed: {}", MessageOf(std::current_exception()));
            }
        }
    }
};

CancellationRegistration::CancellationRegistration() = default;
CancellationRegistration::CancellationRegistration(CancellationRegistration&&) noexcept = default;
CancellationRegistration& CancellationRegistration::operator=(CancellationRegistration&&) noexcept = default;
CancellationRegistration::~CancellationRegistration() = default;

CancellationToken CancellationToken::Cancelled()
{
    CancellationTokenSource const source;
    source.Cancel();
    return source.Token();
}

CancellationToken CancellationToken::Linked(CancellationToken const& a, CancellationToken const& b)
{
    if (!a.m_state || b.IsCancelled())
        return b;
    if (!b.m_state || a.IsCancelled())
        return a;
    return CancellationTokenSource::Linked({a, b}).Token();
}

bool CancellationToken::IsCancelled() const
{
    return m_state && m_state->IsCancelled;
}

void CancellationToken::ThrowIfCancelled() const
{
    if (IsCancelled())
        throw OperationCanceled();
}

CancellationRegistration CancellationToken::Register(std::function<void()> function) const
{
    CancellationRegistration registration;
    if (IsCancelled())
    {
        function();
    }
    else if (m_state)
    {
        registration.m_callback = std::make_unique<Detail::CancellationCallback>();
        registration.m_callback->Function = std::move(function);
        registration.m_callback->State = m_state;
        m_state->Callbacks.PushBack(*registration.m_callback);
    }
    return registration;
}

CancellationTokenSource::CancellationTokenSource()
{
    m_token.m_state = std::make_shared<Detail::CancellationState>();
}

CancellationTokenSource CancellationTokenSource::Linked(std::initializer_list<CancellationToken> parents)
{
    CancellationTokenSource source;
    auto* const state = source.m_token.m_state.get();
    for (auto const& parent : parents)
        state->Links.push_back(parent.Register([state] { state->Cancel(); }));
    return source;
}

void CancellationTokenSource::Cancel() const
{
    if (m_token.m_state)
        m_token.m_state->Cancel();
}

CancellationToken CancellationTokenSource::Restart(CancellationToken const& parent)
{
    auto const former = std::exchange(*this, Linked({parent}));
    auto token = Token();
    former.Cancel();
    return token;
}

}
