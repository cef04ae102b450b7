#pragma once

#include "engine/layout/MemberTypes.h"

#include <typeinfo>

// Makes a component known to layouts and clones by its class name. It stands in the class's .cpp, inside its namespace, where the types
// of its described Refs are complete:
//     TRELLIS_COMPONENT(LoginScreen);
//     TRELLIS_COMPONENT(ScrollView, .Alias = "Scroll", .Brings = "Mask");
// A class needs a TRELLIS_DESCRIBE for its own members alone: it gets those of every registered base, so register abstract bases too.
// A base that cannot be registered, a template for one, is named by TRELLIS_DESCRIBE_DERIVED.
#define TRELLIS_COMPONENT(Type, ...)                                                                                                       \
    static ::Trellis::ComponentClass const componentClassOf##Type(#Type, static_cast<Type*>(nullptr), {__VA_ARGS__})

namespace Trellis
{

struct ComponentOptions
{
    std::string_view Alias; // A second element name.
    std::string_view Brings; // Components, separated by blanks, that an element with this one or a derived one gets unless it has them.
};

class ComponentClass
{
public:
    template<std::derived_from<Component> T>
    ComponentClass(std::string_view name, T*, ComponentOptions options)
        : m_name(name)
        , m_options(options)
        , m_type(typeid(T))
        , m_cast([](Component& component) -> void* { return dynamic_cast<T*>(&component); })
    {
        if constexpr (std::is_default_constructible_v<T>)
            m_create = [] { return std::shared_ptr<Component>(static_cast<Component*>(new T)); };
        if constexpr (Described<T>)
            m_members = Detail::membersOf<T>;
        Register();
    }

    ComponentClass(ComponentClass const&) = delete;
    ComponentClass& operator=(ComponentClass const&) = delete;

    // Null when there is none.
    static ComponentClass const* Named(std::string_view nameOrAlias);
    static ComponentClass const* Of(Component const&);

    std::string_view Name() const { return m_name; }

    // True also for a component of a derived class.
    bool Includes(Component& component) const { return m_cast(component); }

private:
    friend class MemberAccess;
    friend class SceneBuilder;

    // The registered classes that a component is of, its own first.
    static std::span<ComponentClass const* const> Lineage(Component&);

    std::shared_ptr<Component> Create() const;
    void Register() const;

    std::string_view m_name;
    ComponentOptions m_options;
    std::type_info const& m_type;
    void* (*m_cast)(Component&);
    std::shared_ptr<Component> (*m_create)() = nullptr;
    std::span<Detail::Member const> m_members;
};

}
