#pragma once

#include "core/Namespaces.h"
#include "engine/base/Errors.h"

#include <optional>

namespace Corvelle::UI
{

enum class SceneOutcome
{
    Value,
    LeftWithoutValue,
    NotOpened, // Maintenance, the same scene is on view, or the scene could not be made.
    Cancelled, // Refused during another transition, or the scene that asked is gone.
};

// How a scene that was opened for an answer ended: if (auto const cover = co_await …) Use(*cover);
template<class T>
class SceneResult
{
public:
    SceneResult(SceneOutcome outcomeWithoutValue)
        : m_outcome(outcomeWithoutValue)
    {
    }

    explicit SceneResult(std::in_place_t, T value)
        : m_value(std::move(value))
    {
    }

    SceneOutcome Outcome() const { return m_outcome; }
    bool HasValue() const { return m_value.has_value(); }
    explicit operator bool() const { return HasValue(); }

    T const& Value() const
    {
        if (!m_value)
            throw InvalidOperation("the scene gave no value");
        return *m_value;
    }

    T const& operator*() const { return Value(); }
    T const* operator->() const { return &Value(); }

private:
    SceneOutcome m_outcome = SceneOutcome::Value;
    std::optional<T> m_value;
};

}
