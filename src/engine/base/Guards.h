#pragma once

#include <optional>
#include <utility>

namespace Trellis
{

// Runs an action on every way out of a scope. The action may run after its screen is gone: test a Ref there, never use "->".
template<class Action>
class [[nodiscard]] Finally
{
public:
    explicit Finally(Action action)
        : m_action(std::move(action))
    {
    }

    Finally(Finally&& other) noexcept
        : m_action(std::exchange(other.m_action, std::nullopt))
    {
    }

    ~Finally()
    {
        if (m_action)
            (*m_action)();
    }

    void Dismiss() { m_action.reset(); }

private:
    std::optional<Action> m_action;
};

// Sets a busy flag until the guard ends.
inline auto Hold(bool& flag)
{
    flag = true;
    return Finally([&flag] { flag = false; });
}

// Counts one more until the guard ends.
inline auto Hold(int& counter)
{
    ++counter;
    return Finally([&counter] { --counter; });
}

}
