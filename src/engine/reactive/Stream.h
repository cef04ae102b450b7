/*
 * Pushes values from a source to its subscribers by plain nested function calls. A Stream holds
 * nothing but a function that attaches an observer, so no work happens before Subscribe. Select
 * wraps the observer's value function and hands the rest on to its source, until the observer
 * lands in a Subject's list; Emit then runs the wrapped functions from the source outwards. That
 * list is replaced on a change and not edited, which lets subscribers add, end or emit while a
 * delivery is running.
 */
#pragma once

#include "engine/objects/Signal.h"
#include "engine/tasks/Combinators.h"

#include <algorithm>
#include <optional>
#include <tuple>

namespace Trellis
{

// One subscription as a source sees it. All steps of a chain share its link, so ending that ends them all.
template<class T>
struct Observer
{
    std::shared_ptr<Detail::Listener> Link;
    std::function<void(T const&)> OnValue;
    // May be empty; a Subject tests it before the call.
    std::function<void()> OnEnd;
};

// Values that are pushed to subscribers, inside the call that makes them.
template<class T>
class Stream
{
public:
    explicit Stream(std::function<void(Observer<T>)> attach)
        : m_attach(std::move(attach))
    {
    }

    void Attach(Observer<T> observer) const { m_attach(std::move(observer)); }

    Connection Subscribe(Object* owner, std::function<void(T const&)> onValue, std::function<void()> onEnd = nullptr) const
    {
        // Made before attaching, because a source may deliver a first value inside Attach, before
        // the caller holds the Connection.
        auto const link = std::make_shared<Detail::Listener>(owner);
        Attach({link, std::move(onValue), std::move(onEnd)});
        return Connection(link);
    }

    template<class Map, class U = std::decay_t<std::invoke_result_t<Map const&, T const&>>>
    Stream<U> Select(Map map) const
    {
        // The source and the map are copied into the new stream, so it can outlive this one. The
        // map runs once for each subscriber and value; nothing is cached between subscribers.
        return Stream<U>(
            [source = *this, map](Observer<U> observer)
            {
                auto onValue = [map, next = std::move(observer.OnValue)](T const& value) { next(std::invoke(map, value)); };
                source.Attach({std::move(observer.Link), std::move(onValue), std::move(observer.OnEnd)});
            });
    }

private:
    std::function<void(Observer<T>)> m_attach;
};

// The source of a stream. Copies share it. Subscribers are served in order, over a snapshot, and may destroy it.
template<class T>
class Subject
{
public:
    Stream<T> Values() const
    {
        // The copied subject shares the state, so the stream still works after the original
        // Subject is gone.
        return Stream<T>([subject = *this](Observer<T> observer) { subject.Add(std::move(observer)); });
    }

    bool HasEnded() const { return m_state->HasEnded; }

    void Emit(T const& value) const
    {
        // An observer added during this call is not in the snapshot and misses the value. The
        // value is passed by reference down the chain, so it must stay alive until the call
        // returns.
        Notify(m_state->Observers, [&](Observer<T> const& observer) { observer.OnValue(value); });
    }

    void End() const
    {
        // Set before anyone is told, so that an observer added from inside an OnEnd is ended at
        // once instead of joining a list that nobody will end.
        m_state->HasEnded = true;
        // Taking the list out means that a second End finds null and tells nobody twice.
        Notify(std::exchange(m_state->Observers, nullptr), EndOne);
    }

    // A first value goes to this observer alone.
    void Add(Observer<T> observer, T const* first = nullptr) const
    {
        if (!observer.Link->IsLive())
            return;
        // An ended subject skips the first value too: the observer hears just the end.
        if (HasEnded())
            return EndOne(observer);
        auto const added = std::make_shared<Observer<T> const>(std::move(observer));
        // A new list, since a running Notify may be walking the old one. Observers whose link has
        // ended are left out here, so they stay in the list until the next Add or End.
        auto observers = std::make_shared<ObserverList>();
        if (m_state->Observers)
            std::ranges::copy_if(
                *m_state->Observers, std::back_inserter(*observers), [](auto const& each) { return each->Link->IsLive(); });
        observers->push_back(added);
        m_state->Observers = std::move(observers);
        // The observer is already listed, so an Emit made from inside this call reaches it,
        // nested. The shared pointer keeps it alive even if that call replaces the list.
        if (first)
            added->OnValue(*first);
    }

private:
    using ObserverList = std::vector<std::shared_ptr<Observer<T> const>>;

    struct State
    {
        // Null before the first Add and after End. A list is not changed once it is stored here.
        std::shared_ptr<ObserverList const> Observers;
        bool HasEnded = false;
    };

    static void EndOne(Observer<T> const& observer)
    {
        if (observer.OnEnd)
            observer.OnEnd();
    }

    // Taking the snapshot by value keeps the list alive when a subscriber replaces it or destroys
    // the subject.
    static void Notify(std::shared_ptr<ObserverList const> const snapshot, auto const& call)
    {
        if (!snapshot)
            return;
        for (auto const& observer : *snapshot)
        {
            // Tested just before its turn, as an earlier observer in the same round may have ended
            // this link.
            if (!observer->Link->IsLive())
                continue;
            // Holds the owner until the call returns, so a callback that drops the last other
            // reference does not destroy the object it runs in.
            auto const keep = observer->Link->Owner->weak_from_this().lock();
            call(*observer);
        }
    }

    std::shared_ptr<State> m_state = std::make_shared<State>();
};

// The newest value of each stream, whenever one gives a value and all have given one. It ends when all have ended.
template<class... T>
Stream<std::tuple<T...>> CombineLatest(Stream<T>... streams)
{
    // The state of one subscription, shared by the callbacks attached to the streams.
    struct Join
    {
        Observer<std::tuple<T...>> Target;
        std::tuple<std::optional<T>...> Latest;
        // Starts at the full number of streams, so one that ends while the others are still being
        // attached cannot bring it to zero early.
        size_t Open = sizeof...(T);

        void Emit() const
        {
            // With two streams, 1 from the first gives nothing, 2 from the second gives (1, 2),
            // then 3 from the first gives (3, 2).
            if (std::apply([](auto const&... each) { return (each.has_value() && ...); }, Latest))
                Target.OnValue(std::apply([](auto const&... each) { return std::tuple<T...>(*each...); }, Latest));
        }

        void EndOne()
        {
            if (--Open == 0 && Target.OnEnd)
                Target.OnEnd();
        }
    };
    return Stream<std::tuple<T...>>(
        [streams...](Observer<std::tuple<T...>> observer)
        {
            auto const join = std::make_shared<Join>(Join{std::move(observer), {}});
            auto const attach = [&join]<class U>(Stream<U> const& stream, std::optional<U>& slot)
            {
                // The slot lies inside the join, which the callback holds as well, so the
                // reference stays valid.
                auto const onValue = [join, &slot](U const& value)
                {
                    slot = value;
                    join->Emit();
                };
                stream.Attach({join->Target.Link, onValue, [join] { join->EndOne(); }});
            };
            // Attaches from left to right. Two streams that give a current value at once therefore
            // produce a single first tuple, during the second attach.
            std::apply([&](auto&... slots) { (attach(streams, slots), ...); }, join->Latest);
        });
}

}
