#pragma once

#include "engine/reactive/Stream.h"

namespace Trellis
{

// The readers' side of a property. Copies share it and stay safe to use when the property is gone.
template<class T>
class ReadOnlyProperty
{
public:
    T const& Value() const { return m_core->Value; }
    T const* operator->() const { return &m_core->Value; }

    // The current value at once, then every set, equal ones too.
    Stream<T> Values() const
    {
        return Stream<T>(
            [core = m_core](Observer<T> observer)
            {
                auto const current = core->Value;
                core->Sets.Add(std::move(observer), &current);
            });
    }

    Stream<T> WithoutCurrent() const { return m_core->Sets.Values(); }
    Connection Subscribe(Object* owner, std::function<void(T const&)> onValue) const
    {
        return Values().Subscribe(owner, std::move(onValue));
    }

protected:
    using Setter = std::function<void(T)>;

    struct Core
    {
        T Value;
        Subject<T> Sets;
        Setter OutermostSetter;
    };

    explicit ReadOnlyProperty(T value)
        : m_core(std::make_shared<Core>(Core{std::move(value), {}, {}}))
    {
    }

    std::shared_ptr<Core> m_core;
};

// A value whose subscribers hear every set inside that set. A set made by a subscriber is delivered nested, so later subscribers get
// the two values in reverse; a dispatcher puts them in order. A subscriber may destroy the property.
template<class T>
class ReactiveProperty : public ReadOnlyProperty<T>
{
public:
    using typename ReadOnlyProperty<T>::Setter;

    explicit ReactiveProperty(T value = T())
        : ReadOnlyProperty<T>(std::move(value))
    {
        this->m_core->OutermostSetter = [core = this->m_core.get()](T next)
        {
            core->Value = next;
            core->Sets.Emit(next);
        };
    }

    ReactiveProperty(ReactiveProperty&&) noexcept = default;
    ReactiveProperty(ReactiveProperty const&) = delete;
    ReactiveProperty& operator=(ReactiveProperty const&) = delete;

    void Set(T value)
    {
        auto const core = this->m_core;
        core->OutermostSetter(std::move(value));
    }

    // Puts a step before every set from now on; it passes a value on by calling next. The step added last acts first.
    void Intercept(std::function<void(T value, Setter const& next)> step)
    {
        auto& setter = this->m_core->OutermostSetter;
        setter = [step = std::move(step), next = std::move(setter)](T value) { step(std::move(value), next); };
    }

    // Ends the streams of all readers. Later sets still store their value.
    void Dispose()
    {
        auto const core = this->m_core;
        core->Sets.End();
    }
};

}
