#pragma once

#include <functional>
#include <memory>
#include <utility>

namespace Plumvine::Services::Ad
{

// Runs its action at the first Dispose of any of its copies.
class FunctionDisposable
{
public:
    explicit FunctionDisposable(std::function<void()> action = nullptr)
        : m_action(std::make_shared<std::function<void()>>(std::move(action)))
    {
    }

    void Dispose() const
    {
        if (auto const action = std::exchange(*m_action, nullptr))
            action();
    }

private:
    std::shared_ptr<std::function<void()>> m_action;
};

}
