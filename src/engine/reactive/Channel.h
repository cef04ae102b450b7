#pragma once

#include "engine/tasks/TaskSource.h"

#include <deque>
#include <optional>

namespace Trellis
{

// An unbounded queue with one reader. A write resumes the waiting reader inside that call. Copies share the queue.
template<class T>
class Channel
{
public:
    // False once the channel is completed.
    bool TryWrite(T value) const
    {
        if (m_state->IsCompleted)
            return false;
        m_state->Queue.push_back(std::move(value));
        Wake();
        return true;
    }

    // What was written before can still be read.
    void Complete() const
    {
        m_state->IsCompleted = true;
        Wake();
    }

    size_t Count() const { return m_state->Queue.size(); }

    std::optional<T> TryRead() const
    {
        if (m_state->Queue.empty())
            return std::nullopt;
        std::optional<T> value(std::move(m_state->Queue.front()));
        m_state->Queue.pop_front();
        return value;
    }

    // Nothing when the channel is completed and empty. A cancelled read takes no value.
    Task<std::optional<T>> ReadAsync(CancellationToken token = {}) const { return Read(*this, std::move(token)); }

private:
    struct State
    {
        std::deque<T> Queue;
        TaskSource<> Changed;
        bool IsCompleted = false;
    };

    static Task<std::optional<T>> Read(Channel channel, CancellationToken token)
    {
        token.ThrowIfCancelled();
        while (channel.Count() == 0 && !channel.m_state->IsCompleted)
            co_await channel.m_state->Changed.Get(token);
        co_return channel.TryRead();
    }

    void Wake() const { std::exchange(m_state->Changed, {}).TrySetResult(); }

    std::shared_ptr<State> m_state = std::make_shared<State>();
};

}
