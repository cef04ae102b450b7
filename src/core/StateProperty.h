#pragma once

#include "core/ReactivePropertyExtensions.h"
#include "engine/base/Guards.h"
#include "engine/base/Log.h"

namespace Corvelle
{

// The state of a presenter: a reactive property with a dispatcher. Views get it as a ReadOnlyProperty.
template<class T>
class StateProperty : public ReactiveProperty<T>
{
public:
    explicit StateProperty(T value = T())
        : ReactiveProperty<T>(std::move(value))
    {
        WithDispatcher(*this, m_dispatcher);
    }

    // m_state.Update([&](auto& next) { next.Title = title; });
    // Two updates during one delivery both start from the value being delivered, so make them one.
    template<class Change>
    T Update(Change&& change)
    {
        return Corvelle::Update(*this, std::forward<Change>(change));
    }

    // Sets a flag of the state until the guard ends. The guard may outlive the property.
    template<class Record>
    [[nodiscard]] auto Hold(bool Record::* flag)
    {
        auto const set = [core = this->m_core, dispatcher = m_dispatcher, flag](bool value)
        {
            // Behind all queued values, since one that was made from an older state would put the flag back.
            dispatcher->PostWhenIdle(
                [core = core.get(), flag, value]
                {
                    auto next = core->Value;
                    next.*flag = value;
                    core->OutermostSetter(std::move(next));
                });
        };
        Finally guard([set] { Release(set); });
        set(true);
        return guard;
    }

private:
    // It runs in a destructor, which a reader's exception must not leave.
    static void Release(auto const& set)
    {
        try
        {
            set(false);
        }
        catch (...)
        {
            Log::Error("A reader of a state failed: {}", MessageOf(std::current_exception()));
        }
    }

    std::shared_ptr<Dispatcher> m_dispatcher = std::make_shared<Dispatcher>();
};

}
