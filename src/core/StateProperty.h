#pragma once

#include "core/extensions/ReactivePropertyExtensions.h"
#include "engine/base/Guards.h"
#include "engine/base/Log.h"

namespace Corvelle
{

// The state of a presenter: a reactive property with a dispatcher. The presenter reads and changes the newest value that was set, also
// while an older one is still being delivered. Views get it as a ReadOnlyProperty, and from that every value in order.
template<class T>
class StateProperty : public ReactiveProperty<T>
{
public:
    explicit StateProperty(T value = T())
        : ReactiveProperty<T>(value)
        , m_newest(std::make_shared<T>(std::move(value)))
    {
        WithDispatcher(*this);
        this->Intercept(
            [newest = m_newest](T accepted, auto const& next)
            {
                *newest = accepted;
                next(std::move(accepted));
            });
    }

    T const& Value() const { return *m_newest; }
    T const* operator->() const { return m_newest.get(); }

    // m_state.Update([&](auto& next) { next.Title = title; });
    template<class Change>
    T Update(Change&& change)
    {
        return Corvelle::Update(*this, std::forward<Change>(change));
    }

    // Sets a flag of the state, or marks what it loads as loading, until the guard ends. The guard may outlive the property.
    template<class Record, class Member>
    [[nodiscard]] auto Hold(Member Record::* member)
    {
        auto const set = [core = this->m_core, newest = m_newest, member](bool value)
        {
            auto next = *newest;
            if constexpr (std::is_same_v<Member, bool>)
                next.*member = value;
            else
                (next.*member).SetLoading(value);
            core->OutermostSetter(std::move(next));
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

    std::shared_ptr<T> m_newest;
};

}
