#pragma once

#include <functional>
#include <initializer_list>
#include <memory>

namespace Trellis
{

namespace Detail
{
struct CancellationState;
struct CancellationCallback;
}

// Keeps a callback registered with a token for as long as it lives.
class [[nodiscard]] CancellationRegistration
{
public:
    CancellationRegistration();
    CancellationRegistration(CancellationRegistration&&) noexcept;
    CancellationRegistration& operator=(CancellationRegistration&&) noexcept;
    ~CancellationRegistration();

private:
    friend class CancellationToken;

    std::unique_ptr<Detail::CancellationCallback> m_callback;
};

// A default token is never cancelled. IsCancelled may be asked from a worker thread; all else belongs to the main thread.
class CancellationToken
{
public:
    static CancellationToken Cancelled();

    // Cancelled as soon as one of the two is.
    static CancellationToken Linked(CancellationToken const&, CancellationToken const&);

    bool IsCancelled() const;
    void ThrowIfCancelled() const;

    // The callback runs inside Cancel, or inside this call when the token is already cancelled.
    CancellationRegistration Register(std::function<void()>) const;

private:
    friend class CancellationTokenSource;

    std::shared_ptr<Detail::CancellationState> m_state;
};

// Copies share one state. Dropping a source does not cancel it.
class CancellationTokenSource
{
public:
    CancellationTokenSource();

    // A source that is also cancelled by each of the tokens.
    static CancellationTokenSource Linked(std::initializer_list<CancellationToken>);

    CancellationToken Token() const { return m_token; }
    bool IsCancelled() const { return m_token.IsCancelled(); }
    void Cancel() const;

    // For work of which only the newest run counts: starts afresh, linked to the parent, then cancels the former run.
    CancellationToken Restart(CancellationToken const& parent = {});

private:
    CancellationToken m_token;
};

}
