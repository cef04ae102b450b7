#pragma once

#include <boost/describe.hpp>
#include <boost/mp11/algorithm.hpp>

#include <string_view>

// Names the members of a class once, for JSON, tables, forms, local records and layouts. It stands last inside the class:
//     struct Point { int X = 0; int Y = 0; TRELLIS_DESCRIBE(Point, X, Y) };
// Private members may be named. One description holds at most 52 members; a longer record is split by a base.
#define TRELLIS_DESCRIBE(Type, ...) BOOST_DESCRIBE_CLASS(Type, (), (__VA_ARGS__), (), ())

// The same for a class whose base is described: the members of the base come first.
#define TRELLIS_DESCRIBE_DERIVED(Type, Base, ...) BOOST_DESCRIBE_CLASS(Type, (Base), (__VA_ARGS__), (), ())

namespace Trellis
{

// A description is not inherited: a derived class needs one of its own.
template<class T>
concept Described = boost::describe::has_describe_members<T>::value;

// Calls visit(std::string_view name, pointer to member) for each member, in order.
template<Described T, class Visitor>
constexpr void ForEachMember(Visitor&& visit)
{
    using Members = boost::describe::describe_members<T, boost::describe::mod_any_access | boost::describe::mod_inherited>;
    boost::mp11::mp_for_each<Members>([&](auto member) { visit(std::string_view(member.name), member.pointer); });
}

}
