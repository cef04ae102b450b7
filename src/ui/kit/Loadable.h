#pragma once

#include <optional>
#include <utility>

namespace Corvelle::UI
{

enum class LoadPhase
{
    NotFetched,
    FetchingFailed,
    Fetched,

    // The same in the words of other screens.
    None = NotFetched,
    NotInitialized = NotFetched,
    InitializationFailed = FetchingFailed,
    Initialized = Fetched,
};

// What a screen must load before it can show it. The content stays while it is loaded again, also when that fails. A load that ends while
// there is none has failed, until the next begins.
template<class T>
class Loadable
{
public:
    Loadable& operator=(T content)
    {
        m_content = std::move(content);
        return *this;
    }

    // For content that must not outlast a failure.
    void Fail()
    {
        m_content.reset();
        m_hasEnded = true;
    }

    // Presenters say m_state.Hold(&State::Content) instead.
    void SetLoading(bool isLoading)
    {
        m_isLoading = isLoading;
        m_hasEnded |= !isLoading;
    }

    LoadPhase Phase() const
    {
        if (m_content)
            return LoadPhase::Fetched;
        return m_hasEnded && !m_isLoading ? LoadPhase::FetchingFailed : LoadPhase::NotFetched;
    }

    bool IsLoading() const { return m_isLoading; }
    bool IsReloading() const { return m_content && m_isLoading; }

    // The content, which throws when there is none.
    explicit operator bool() const { return m_content.has_value(); }
    T& operator*() { return m_content.value(); }
    T const& operator*() const { return m_content.value(); }
    T* operator->() { return &m_content.value(); }
    T const* operator->() const { return &m_content.value(); }

private:
    std::optional<T> m_content;
    bool m_isLoading = false;
    bool m_hasEnded = false;
};

}
