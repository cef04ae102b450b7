#pragma once

#include "core/Dispatcher.h"
#include "engine/reactive/ReactiveProperty.h"

// Each With function puts one step before every later set of the property. The step added last acts first. A step lives as long as the
// property, so it may capture the object that holds the property.
namespace Corvelle
{

template<class Property>
using ValueOfProperty = std::remove_cvref_t<decltype(std::declval<Property&>().Value())>;

// Sets a changed copy of the current value and returns it.
template<class Property, class T = ValueOfProperty<Property>, std::invocable<T&> Change>
T Update(Property& property, Change&& change)
{
    static_assert(std::is_void_v<std::invoke_result_t<Change, T&>>, "The function changes its argument and returns nothing.");
    auto next = property.Value();
    change(next);
    property.Set(next);
    return next;
}

// Every value reaches all readers before the next is stored, also when a reader sets the property.
template<class Property, class T = ValueOfProperty<Property>>
Property& WithDispatcher(Property& property, std::shared_ptr<Dispatcher> dispatcher = std::make_shared<Dispatcher>())
{
    property.Intercept([dispatcher](T value, auto const& next)
        { dispatcher->Post([&next, value = std::move(value)]() mutable { next(std::move(value)); }); });
    return property;
}

// Drops a set for which areEqual(current, new) holds.
template<class Property, class Comparer = std::equal_to<>, class T = ValueOfProperty<Property>>
Property& WithEqualityComparer(Property& property, Comparer areEqual = {})
{
    property.Intercept(
        [&current = property.Value(), areEqual](T value, auto const& next)
        {
            if (!areEqual(current, value))
                next(std::move(value));
        });
    return property;
}

template<class Property, class T = ValueOfProperty<Property>, std::predicate<T const&> Filter>
Property& WithFilter(Property& property, Filter isDropped)
{
    return WithEqualityComparer(property, [isDropped](T const&, T const& value) { return isDropped(value); });
}

// Stores adjust(current, new).
template<class Property, class Adjust, class T = ValueOfProperty<Property>>
Property& WithBeforeSetValue(Property& property, Adjust adjust)
{
    property.Intercept([&current = property.Value(), adjust](T value, auto const& next) { next(adjust(current, std::move(value))); });
    return property;
}

// The action names its owner, since a reader may have destroyed that by the time it runs.
template<class Property, class T = ValueOfProperty<Property>, std::invocable<T const&> Action>
Property& WithAfterSetValue(Property& property, Object* owner, Action action)
{
    property.Intercept(
        [afterSet = Callback<T const&>(owner, std::move(action))](T value, auto const& next)
        {
            next(value);
            afterSet(value);
        });
    return property;
}

}
